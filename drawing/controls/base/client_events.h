// Events as the client area of a control sees them: their positions count from its top left corner.
#pragma once

#include <QEvent>
#include <QPoint>
#include <memory>

namespace orv {

// A copy of an event that has a position, null for any other. `origin` is where the client area
// begins.
std::unique_ptr<QEvent> InClientCoordinates(const QEvent& event, QPoint origin);

// Hands back what was decided about the copy.
void TakeAnswer(QEvent& event, const QEvent& copy);

}  // namespace orv
