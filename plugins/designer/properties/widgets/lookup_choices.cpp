#include "plugins/designer/properties/widgets/lookup_choices.h"

#include <QGridLayout>
#include <QLabel>
#include <QListWidget>

#include "common/text/translate.h"
#include "model/document/datasources/datasource.h"
#include "model/document/prompts/lookup_link.h"
#include "packages/framework/controls/labels.h"
#include "plugins/designer/fields/source_tree.h"

namespace orv {

TLookupChoices::TLookupChoices() : FKeyField(new TSourceTree), FFieldList(new QListWidget) {
  auto* const grid = new QGridLayout(this);
  grid->setContentsMargins({});
  const auto addColumn = [grid](int column, const char* caption, QWidget* list) {
    QLabel* const label = NewLabel(caption);
    label->setBuddy(list);
    grid->addWidget(label, 0, column);
    grid->addWidget(list, 1, column);
  };
  addColumn(0, N_("Select index field"), FKeyField);
  addColumn(1, N_("Select listed fields"), FFieldList);
  FFieldList->setSelectionMode(QAbstractItemView::MultiSelection);
  FKeyField->OnSelect = [this] { ShowFields(); };
}

void TLookupChoices::Load(TzelObjectsDB& document, const TzelLookupDatalink& link) {
  FKeyField->Show(document, TzelWidgetCategory::wdcDatasources);
  if (!link.zelDatasource()) return FKeyField->expandAll();
  FKeyField->ShowField(link.zelDatasource(), link.KeyField());
  ShowFields();
  for (const QString& name : link.ListFields().split(u';')) {
    for (QListWidgetItem* const item : FFieldList->findItems(name, Qt::MatchFixedString))
      item->setSelected(true);
  }
}

void TLookupChoices::ShowFields() {
  const TSourceNode* const node = FKeyField->Selected();
  TzelDatasource* const datasource = node && node->Field() ? node->Field()->Datasource : nullptr;
  if (std::exchange(FListedDatasource, datasource) == datasource) return;
  FFieldList->clear();
  if (datasource) FFieldList->addItems(FieldNamesOf(*datasource));
}

void TLookupChoices::Store(TzelLookupDatalink& link) const {
  const TSourceNode* const node = FKeyField->Selected();
  if (!node) return;
  if (!node->Field()) return link.ClearLink();
  QStringList listed;
  for (int i = 0; i < FFieldList->count(); ++i)
    if (FFieldList->item(i)->isSelected()) listed += FFieldList->item(i)->text();
  link.SetZelDatasource(node->Field()->Datasource);
  link.SetKeyField(node->Field()->Name);
  link.SetListFields(listed.join(u';'));
}

}  // namespace orv
