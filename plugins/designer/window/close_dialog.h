// Asks what is to become of a changed label that is being closed.
#pragma once

class QWidget;

namespace orv {

class TzelDocument;

enum class TCloseAnswer { Cancel, Yes, No, NoToAll };

TCloseAnswer AskToSave(QWidget& parent, TzelDocument& document, bool offersNoToAll);

}  // namespace orv
