// Lets the user choose the file of a picture.
#pragma once

#include <QString>
#include <optional>

class QWidget;

namespace orv {

// Opens at the path `start`. Without one it opens where the last picture was chosen, at first in
// the gallery's folder.
std::optional<QString> AskForPicture(QWidget& parent, const QString& start = {});

}  // namespace orv
