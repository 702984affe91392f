// Lets the user choose the file of a picture.
#pragma once

#include <QString>
#include <optional>

class QWidget;

namespace orv {

// Opens the dialog at the path `start`. If that is empty, the dialog opens in the folder of the
// last chosen picture, or at first in the gallery's folder.
std::optional<QString> AskForPicture(QWidget& parent, const QString& start = {});

}  // namespace orv
