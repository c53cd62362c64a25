/** The Firebase project with the club's database. */
interface CloudProject {
  readonly apiKey: string;
  readonly authDomain: string;
  readonly databaseURL: string;
  readonly storageBucket: string;
  readonly messagingSenderId: string;
  /**
   * Only for a platform with a sign-in service of its own. Otherwise, Firebase signs the app in.
   */
  readonly signInURL?: string;
}

interface MapSettings {
  /**
   * Address of the map tiles, with `{z}`, `{x}`, `{y}` and, if the map service needs it, `{key}`.
   * If it is empty, the app shows the names of locations without a map.
   */
  readonly tileURL: string;
  readonly tileKey: string;
  /** The copyright notice on the map. */
  readonly attribution: string;
  /** A web page with directions. The app adds latitude and longitude as the parameter `q`. */
  readonly directionsURL: string;
}

/** Both addresses contain `{id}` for the video's id. */
interface VideoService {
  readonly playerURL: string;
  readonly pictureURL: string;
}

export interface VideoSettings {
  readonly youTube: VideoService;
  readonly facebook: VideoService;
  /** Shown for videos without a picture. */
  readonly pictureURL: string;
}

/** The card acquirer's sandbox. The app's test page sends it a sample payment. */
interface AcquirerTest {
  readonly pageURL: string;
  /** The acquirer posts the result to this address. */
  readonly responseURL: string;
  /** Any 40 hexadecimal digits. Never put a merchant's secret into a build. */
  readonly signature: string;
}

/** Pictures of courts for each activity. Tennis has one for each surface. */
interface CourtPictures {
  readonly badminton: string;
  readonly squash: string;
  readonly tennis: Readonly<Record<'Grass' | 'Clay' | 'Hardcourt' | 'Astroturf' | 'other', string>>;
  readonly other: string;
}

/** Everything that the app knows about its club before it reads the club's records. */
export interface ClubSettings {
  /** Email service. Ends with "/". */
  readonly EmailUrl: string;
  /** Payment-gateway service. Ends with "/". */
  readonly AppEngineUrl: string;
  /** Name of the payment environment: "Prod" or "Dev". */
  readonly PypalConfigType: string;
  /** Key of the parent club that the app is built for. */
  readonly ParentClubKey: string;
  /** Node service. No "/" at the end. */
  readonly nodeURL: string;
  /** Nest service. No "/" at the end. */
  readonly nestURL: string;
  /** API-key service. No "/" at the end. */
  readonly apikey_url: string;
  /** Group-sessions service. No "/" at the end. */
  readonly group_sessionsUrl: string;
  /** Card-payment pages. Ends with "/#". */
  readonly stripePayementUrl: string;
  readonly cloudProject: CloudProject;
  readonly graphqlURL: string;
  /**
   * The card service's address for creating tokens. Phones with the card service's plugin don't
   * need it.
   */
  readonly cardTokenURL: string;
  /** The platform's web page for deleting an account. */
  readonly accountDeletionURL: string;
  /** The store pages of the kids' app. */
  readonly kidsAppStores: { readonly playstore: string; readonly appstore: string };
  readonly maps: MapSettings;
  readonly videos: VideoSettings;
  readonly acquirerTest: AcquirerTest;
  /** Shown for holiday camps without a picture. */
  readonly campPictureURL: string;
  readonly courtPictures: CourtPictures;
  /** The sender of all emails from the platform. */
  readonly senderAddress: string;
  /** Key of the platform's own record. The sign-in page shows the company name from it. */
  readonly platformRecordKey: string;
  /** Key of the activity whose bookings are restaurant tables. */
  readonly restaurantActivityKey: string;
  /** Key of the activity whose courts get the squash picture. */
  readonly squashActivityKey: string;
}
