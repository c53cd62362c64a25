import { getDownloadURL, getStorage, ref, uploadString } from 'firebase/storage';
import { cloudProject, cloudUser } from './cloud-project.ts';

export async function storePicture(base64: string, folder: string): Promise<string> {
  await cloudUser(); // restores the session: the database's own is in another bundle
  const picture = ref(getStorage(cloudProject()), `${folder}/profilePicture.png`);
  await uploadString(picture, base64, 'base64', { contentType: 'image/png' });
  return getDownloadURL(picture);
}
