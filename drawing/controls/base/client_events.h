// Converts events to client coordinates, which count from the top left corner of a control's client
// area.
#pragma once

#include <QEvent>
#include <QPoint>
#include <memory>

namespace orv {

// Returns a copy of the event with its position in client coordinates, or null when it has no
// position. `origin` is the corner of the client area in the widget.
std::unique_ptr<QEvent> InClientCoordinates(const QEvent& event, QPoint origin);

// Copies the result of handling `copy`, such as whether it was accepted, back to the event.
void TakeAnswer(QEvent& event, const QEvent& copy);

}  // namespace orv
