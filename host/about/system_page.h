// The page of the About dialog with facts about the computer, as they are when the page is made.
#pragma once

class QWidget;

namespace orv {

QWidget* NewSystemPage();

}  // namespace orv
