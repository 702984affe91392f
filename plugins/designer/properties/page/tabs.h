// Tabs whose captions follow the language.
#pragma once

class QTabWidget;
class QVBoxLayout;
class QWidget;

namespace orv {

// `caption` is a key.
void AddTab(QTabWidget& tabs, QWidget& page, const char* caption);
// The same with a new page, whose layout it gives.
QVBoxLayout& AddTab(QTabWidget& tabs, const char* caption);

// Ctrl+Tab would still reach a tab that is only hidden.
void ShowTab(QTabWidget& tabs, QWidget& page, bool visible);

}  // namespace orv
