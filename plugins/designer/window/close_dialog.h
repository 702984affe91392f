// Asks what is to become of a changed label that is being closed.
#pragma once

#include <QString>

class QWidget;

namespace orv {

enum class TCloseAnswer { Cancel, Yes, No, NoToAll };

TCloseAnswer AskToSave(QWidget& parent, const QString& fileName, bool offersNoToAll);

}  // namespace orv
