// Buttons for dialogs. All texts are translation keys.
#pragma once

#include <functional>

class QPushButton;
class QToolButton;

namespace orv {

// Makes a button that the Enter key never presses, because Enter presses OK.
QPushButton* MakePushButton(const char* caption, const char* hint, std::function<void()> clicked);
QToolButton* MakeIconButton(const char* iconName, const char* title, const char* hint,
                            std::function<void()> clicked);
QToolButton* MakeRemoveLinkButton(std::function<void()> clicked);

}  // namespace orv
