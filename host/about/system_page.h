// What the About dialog tells of the computer, as it is when the page is made.
#pragma once

class QWidget;

namespace orv {

QWidget* NewSystemPage();

}  // namespace orv
