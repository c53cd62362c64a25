import { getDownloadURL, getStorage, ref, uploadString } from 'firebase/storage';
import { cloudProject, cloudUser } from './cloud-project.ts';

/** Signed in as the phone keeps it: what the database's bundle has opened is out of reach here. */
export async function storePicture(base64: string, folder: string): Promise<string> {
  await cloudUser();
  const picture = ref(getStorage(cloudProject()), `${folder}/profilePicture.png`);
  await uploadString(picture, base64, 'base64', { contentType: 'image/png' });
  return getDownloadURL(picture);
}
