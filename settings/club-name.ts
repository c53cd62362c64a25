/** Your club's name: in the browser's title, in the terms and on phones. */
export const clubName = 'QRN';
