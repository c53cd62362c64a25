/** Your club's name: in the browser's title, on the sign-in page, in the terms and on phones. */
export const clubName = 'QRN';
