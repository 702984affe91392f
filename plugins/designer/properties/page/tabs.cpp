#include "plugins/designer/properties/page/tabs.h"

#include <QTabWidget>
#include <QVBoxLayout>

#include "packages/framework/translation/texts.h"
#include "plugins/designer/fields/mnemonics.h"

namespace orv {

void AddTab(QTabWidget& tabs, QWidget& page, const char* caption) {
  const int index = tabs.addTab(&page, {});
  KeepTranslated(page, "tab", [&tabs, index, caption] { tabs.setTabText(index, Tr(caption)); });
  if (index > 0) return;
  QObject::connect(&tabs, &QTabWidget::currentChanged, &tabs, [&tabs] {
    if (tabs.isVisible()) AssignMnemonics(*tabs.window());
  });
}

QVBoxLayout& AddTab(QTabWidget& tabs, const char* caption) {
  auto* const page = new QWidget;
  AddTab(tabs, *page, caption);
  return *new QVBoxLayout(page);
}

void ShowTab(QTabWidget& tabs, QWidget& page, bool visible) {
  tabs.setTabEnabled(tabs.indexOf(&page), visible);
  tabs.setTabVisible(tabs.indexOf(&page), visible);
}

}  // namespace orv
