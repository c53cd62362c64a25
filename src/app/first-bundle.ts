// Nearly every visit starts with these pages. Together with the code that they share with others,
// they would be fifty files, and the home screen would show later.
import '../pages/home/dashboard/dashboard.ts';
import '../pages/start/tabs/tabs.ts';
