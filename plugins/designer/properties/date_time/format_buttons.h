// The tabs "Date" and "Time", whose buttons each append a token to a date's custom format.
#pragma once

#include <QString>
#include <functional>

class QTabWidget;

namespace orv {

void AddFormatButtons(QTabWidget& tabs, const std::function<void(const QString& token)>& append);

}  // namespace orv
