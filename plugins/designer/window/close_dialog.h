// Asks the user whether to save a changed label before it is closed.
#pragma once

class QWidget;

namespace orv {

class TzelDocument;

enum class TCloseAnswer { Cancel, Yes, No, NoToAll };

TCloseAnswer AskToSave(QWidget& parent, TzelDocument& document, bool offersNoToAll);

}  // namespace orv
