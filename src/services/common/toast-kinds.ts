/**
 * Number codes for a toast's kind and position, each with a type of its allowed values.
 */
export const ToastMessageType = { Success: 0, Error: 1, Info: 2 } as const;
export type ToastMessageType = (typeof ToastMessageType)[keyof typeof ToastMessageType];

export const ToastPlacement = { Top: 0, Bottom: 1 } as const;
export type ToastPlacement = (typeof ToastPlacement)[keyof typeof ToastPlacement];
