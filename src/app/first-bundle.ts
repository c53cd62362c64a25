// These imports put modules that many pages share into the first bundle. Otherwise, each would
// become a file of its own, and the home screen would have to download fifty of them.
import '../club/coach/coach-record.ts';
import '../club/holiday-camp/camp-record.ts';
import '../club/holiday-camp/member-camp.ts';
import '../club/member/full-name.ts';
import '../club/member/household.ts';
import '../club/membership/membership-record.ts';
import '../club/notification/member-notification.ts';
import '../club/payment/amounts/payment-fields.ts';
import '../club/place/records-without-places.ts';
import '../club/session/session-record.ts';
import '../phone/safe-frame-urls.ts';
import '../services/calendar/clock-time.ts';
import '../services/lists/safe-flat-map.ts';
import '../services/web/challenge-service.ts';
import '../services/web/nest/nest-membership.ts';
import '../services/web/node-service.ts';
import '../widgets/basket-button/basket-button.ts';
import '../widgets/colour/is-light.ts';
import '../widgets/avatar/avatar.ts';
