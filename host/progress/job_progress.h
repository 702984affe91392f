// Updates the progress window of a driver's stream from the driver's messages. Ignores all other
// messages.
#pragma once

class QWidget;

namespace orv {

class THostMessage;

// Ignores all other messages.
void FollowJobProgress(QWidget& owner, const THostMessage& message);

}  // namespace orv
