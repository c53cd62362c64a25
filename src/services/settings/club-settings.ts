/** The addresses of one deployment of the club platform. */
export interface Environment {
  /** E-mail service; ends with "/". */
  readonly EmailUrl: string;
  /** Payment-gateway service; ends with "/". */
  readonly AppEngineUrl: string;
  /** Name of the payment environment: "Prod" or "Dev". */
  readonly PypalConfigType: string;
  /** Key of the parent club that the app is built for. */
  readonly ParentClubKey: string;
  /** Node service; no "/" at the end. */
  readonly nodeURL: string;
  /** Nest service; no "/" at the end. */
  readonly nestURL: string;
  /** API-key service; no "/" at the end. */
  readonly apikey_url: string;
  /** Group-sessions service; no "/" at the end. */
  readonly group_sessionsUrl: string;
  /** Card-payment pages; ends with "/#". */
  readonly stripePayementUrl: string;
}

/** The cloud project that holds the club's records. */
interface CloudProject {
  readonly apiKey: string;
  readonly authDomain: string;
  readonly databaseURL: string;
  readonly storageBucket: string;
  readonly messagingSenderId: string;
  /** Only for a platform that signs the app in by itself; the cloud's own address otherwise. */
  readonly signInURL?: string;
}

interface MapSettings {
  /**
   * Address of the pictures that a map is put together from, with `{z}`, `{x}`, `{y}` and, where the
   * maker of the map wants it, `{key}`. Without an address places are shown by their names only.
   */
  readonly tileURL: string;
  readonly tileKey: string;
  /** Whom the map names as its maker. */
  readonly attribution: string;
  /** The web page that shows the way to a place. Its query `q` gets latitude and longitude. */
  readonly directionsURL: string;
}

/** A service whose videos the app shows, by the `{id}` that they have there. */
interface VideoService {
  readonly playerURL: string;
  readonly pictureURL: string;
}

export interface VideoSettings {
  readonly youTube: VideoService;
  readonly facebook: VideoService;
  /** The picture of a video that has none of its own. */
  readonly pictureURL: string;
}

/** The card acquirer's sandbox, to which the app's test page sends a sample payment. */
interface AcquirerTest {
  readonly pageURL: string;
  /** Where the acquirer posts its answer. */
  readonly responseURL: string;
  /** A sample of 40 hexadecimal digits. A merchant's secret never goes into a build. */
  readonly signature: string;
}

/** Pictures of courts, by what is played on them; tennis has one for each surface that is named. */
interface CourtPictures {
  readonly badminton: string;
  readonly squash: string;
  readonly tennis: Readonly<Record<'Grass' | 'Clay' | 'Hardcourt' | 'Astroturf' | 'other', string>>;
  readonly other: string;
}

/** Everything that a build of the app knows before it reads the club's records. */
export interface ClubSettings {
  readonly production: Environment;
  readonly development: Environment;
  readonly cloudProject: CloudProject;
  readonly graphqlURL: string;
  /**
   * Where the card service of the club's accounts gives a token for a card. Phones with a plug-in for
   * it don't need the address.
   */
  readonly cardTokenURL: string;
  /** The platform's page on which members delete accounts. */
  readonly accountDeletionURL: string;
  /** The pages of the platform's app for kids in the stores for phones. */
  readonly kidsAppStores: { readonly playstore: string; readonly appstore: string };
  readonly maps: MapSettings;
  readonly videos: VideoSettings;
  readonly acquirerTest: AcquirerTest;
  /** The picture of a holiday camp that has none of its own. */
  readonly campPictureURL: string;
  readonly courtPictures: CourtPictures;
  /** From which all mails of the platform come. */
  readonly senderAddress: string;
  /** Key of the platform's own record, whose company name the sign-in page shows. */
  readonly platformRecordKey: string;
  /** Key of the activity whose bookings are restaurant tables. */
  readonly restaurantActivityKey: string;
  /** Key of the activity whose courts get the picture for squash. */
  readonly squashActivityKey: string;
}
