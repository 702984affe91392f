// What the messages of drivers do to the progress window of their stream.
#pragma once

class QWidget;

namespace orv {

class THostMessage;

// Ignores all other messages.
void FollowJobProgress(QWidget& owner, const THostMessage& message);

}  // namespace orv
