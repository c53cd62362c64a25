import { getApp } from 'firebase/app';
import { getDownloadURL, getStorage, ref, uploadString } from 'firebase/storage';

export async function storePicture(base64: string, folder: string): Promise<string> {
  const picture = ref(getStorage(getApp()), `${folder}/profilePicture.png`);
  await uploadString(picture, base64, 'base64', { contentType: 'image/png' });
  return getDownloadURL(picture);
}
