#include "plugins/tools/grid_parts/grid_navigator.h"

#include <QLabel>

#include "packages/framework/translation/texts.h"

namespace orv {

TGridNavigator::TGridNavigator(TGridView& view) : FView(view) {
  setIconSize({16, 16});
  auto* const info = new QLabel;
  info->setObjectName("info");
  info->setTextFormat(Qt::PlainText);
  info->setIndent(6);
  FInfoPanel = addWidget(info);

  const auto step = [&view](int by) {
    return [&view, by] { view.GoToRow(view.currentIndex().row() + by); };
  };
  AddCommand({"actFirst", N_("First record"), "", "go-first", "", [&view] { view.GoToRow(0); }});
  AddCommand({"actPrior", N_("Previous record"), "", "go-previous", "", step(-1)});
  AddCommand({"actNext", N_("Next record"), "", "go-next", "", step(1)});
  AddCommand({"actLast", N_("Last record"), "", "go-last", "", [&view] { view.GoToRow(INT_MAX); }});

  const auto showInfo = [info, &view] {
    const auto [current, count] = view.RecordPosition();
    QString text = Tr("%1 of %2").arg(current).arg(count);
    if (!view.SearchText().isEmpty())
      text += QStringLiteral(" – ") + Tr("Search: %1").arg(view.SearchText());
    info->setText(text);
  };
  KeepTranslated(*info, "text", showInfo);
  connect(&view, &TGridView::StatusChanged, info, showInfo);
}

QAction* TGridNavigator::AddCommand(const TCommand& command) {
  QAction* const action = MakeAction(*this, command);
  action->setShortcutContext(Qt::WidgetShortcut);
  insertAction(FInfoPanel, action);
  FView.addAction(action);
  return action;
}

}  // namespace orv
