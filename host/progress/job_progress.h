// Updates the progress window of a driver's stream from the driver's messages. Ignores all other
// messages.
#pragma once

class QWidget;

namespace orv {

class THostMessage;

// Handles a message of a driver or spooler. `owner` becomes the parent of new progress windows.
void FollowJobProgress(QWidget& owner, const THostMessage& message);

}  // namespace orv
