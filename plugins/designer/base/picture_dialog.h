// Lets the user choose the file of a picture.
#pragma once

#include <QString>
#include <optional>

class QWidget;

namespace orv {

// Begins at `start` or, without one, where a picture was chosen last; the first time in the
// gallery.
std::optional<QString> AskForPicture(QWidget& parent, const QString& start = {});

}  // namespace orv
