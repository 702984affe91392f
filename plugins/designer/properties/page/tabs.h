// Tabs whose captions change with the language.
#pragma once

class QTabWidget;
class QVBoxLayout;
class QWidget;

namespace orv {

// Adds `page` as a tab. `caption` is a translation key.
void AddTab(QTabWidget& tabs, QWidget& page, const char* caption);
// Adds a tab with a new page, and returns the page's layout.
QVBoxLayout& AddTab(QTabWidget& tabs, const char* caption);

// Shows or hides a tab. A hidden tab is also disabled, because Ctrl+Tab could still select it.
void ShowTab(QTabWidget& tabs, QWidget& page, bool visible);

}  // namespace orv
