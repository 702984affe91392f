#include "host/print_dialogs/record_grid/group_bar.h"

#include <QMenu>
#include <QToolButton>

#include "host/print_dialogs/record_grid/record_model.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"

namespace orv {

QString ActionText(QString fieldName) {
  return fieldName.replace(u'&', QLatin1String("&&"));
}

TGroupBar::TGroupBar(const TRecordModel& model) : FModel(model) {
  setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
  setIconSize({16, 16});
  auto* const add = new QToolButton;
  auto* const menu = new QMenu(add);
  menu->setObjectName("mnuGroupBy");
  SetText(*add, N_("Group by"));
  add->setIcon(Icon("view-group"));
  add->setToolButtonStyle(toolButtonStyle());
  add->setPopupMode(QToolButton::InstantPopup);
  add->setMenu(menu);
  addWidget(add);
  connect(menu, &QMenu::aboutToShow, this, [this, menu] { OfferFields(*menu); });
  connect(&model, &QAbstractItemModel::modelReset, this, &TGroupBar::ShowGroups);
}

void TGroupBar::OfferFields(QMenu& menu) {
  menu.clear();
  const QList<int> groups = FModel.Order().Groups;
  for (int column = kFirstFieldColumn; column < FModel.columnCount(); ++column) {
    if (groups.contains(column)) continue;
    menu.addAction(ActionText(FModel.ColumnName(column)), this,
                   [this, with = groups + QList{column}] { emit GroupsChosen(with); });
  }
}

void TGroupBar::ShowGroups() {
  for (QAction* const button : std::exchange(FGroupButtons, {})) {
    removeAction(button);
    button->deleteLater();
  }
  for (const int column : FModel.Order().Groups) {
    QList<int> without = FModel.Order().Groups;
    without.removeOne(column);
    FGroupButtons += addAction(Icon("edit-delete-remove"), ActionText(FModel.ColumnName(column)),
                               this, [this, without] { emit GroupsChosen(without); });
    SetHint(*FGroupButtons.back(), "", N_("Stop grouping by this field"));
  }
}

}  // namespace orv
