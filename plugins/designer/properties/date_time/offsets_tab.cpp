#include "plugins/designer/properties/date_time/offsets_tab.h"

#include <QBoxLayout>
#include <QFormLayout>
#include <QLineEdit>
#include <QListWidget>

#include "model/document/widgets/date_time.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/properties/links/link_edit.h"
#include "plugins/designer/properties/links/var_list_dialog.h"

namespace orv {
namespace {

using T = TzelDateTime;
using TOffset = TzelDateTimeOffset;

constexpr struct {
  const char* Caption;
  TOffset& (T::*Offset)();
} kOffsets[] = {{N_("Hour"), &T::HourOffset},      {N_("Minutes"), &T::MinuteOffset},
                {N_("Seconds"), &T::SecondOffset}, {N_("Day"), &T::DayOffset},
                {N_("Month"), &T::MonthOffset},    {N_("Year"), &T::YearOffset},
                {N_("Week"), &T::WeekOffset}};

TOffset& OffsetAt(T& date, int row) {
  const auto offset = kOffsets[row].Offset;
  return (date.*offset)();
}

int IsLinked(const TOffset& offset) {
  return offset.GetDataBehavior() != TzelDataBehavior::zeldbNone;
}

void SetLinked(TOffset& offset, int value) {
  if (!value) offset.SetDataBehavior(TzelDataBehavior::zeldbNone);
}

}  // namespace

TOffsetsTab::TOffsetsTab() : FList(new QListWidget) {
  auto* const row = new QHBoxLayout(this);
  row->addWidget(FList);
  auto* const column = new QVBoxLayout;
  row->addLayout(column, 1);
  AddSettings(*column);
  column->addStretch();

  FList->setSpacing(1);  // without spacing, the check boxes would touch each other
  FList->setFixedWidth(fontMetrics().averageCharWidth() * 22);
  FList->setSizePolicy(QSizePolicy::Fixed, QSizePolicy::Ignored);
  for (size_t i = 0; i < std::size(kOffsets); ++i)
    (new QListWidgetItem(FList))->setCheckState(Qt::Unchecked);
  KeepTranslated(*FList, "items", [this] {
    const QSignalBlocker quiet(FList);
    for (int i = 0; i < FList->count(); ++i) FList->item(i)->setText(Tr(kOffsets[i].Caption));
  });
  FList->setCurrentRow(0);
  connect(FList, &QListWidget::currentRowChanged, this, &TOffsetsTab::ShowSelected);
  connect(FList, &QListWidget::itemChanged, this, &TOffsetsTab::ItemChecked);
}

void TOffsetsTab::AddSettings(QBoxLayout& column) {
  const auto edited = [this] { Edited(); };
  FBinder.Add(AddFormGroup(column, N_("Type")),
              {{"",
                controls::RadioButtons({N_("Fixed"), N_("Datasource")}),
                {IsLinked, SetLinked},
                {.Field = &FIsLinked, .OnEdit = edited}}});
  FBinder.Add(AddFormGroup(column), {{N_("Value"),
                                      controls::Number({-9999, 9999}),
                                      {&TOffset::Offset, &TOffset::SetOffset},
                                      {.Field = &FValue, .OnEdit = edited}}});
  FSource = new TLinkEdit(new QLineEdit, N_("Click on button to select a datasource"),
                          N_("Link to datasource"));
  FSource->CanType = false;
  FSource->OnLink = [this] {
    if (ShowVarListDlg(this, *FLinker, *Selected().GetDataLink()) == TModalResult::mrOk) Edited();
  };
  FSource->OnRemoveLink = [this] {
    FIsLinked->Set(0);
    Edited();
  };
  column.addWidget(FSource);
}

void TOffsetsTab::Edit(TzelDateTime& copy, TSourceLinker& linker) {
  FCopy = &copy;
  FLinker = &linker;
  const QSignalBlocker quiet(FList);
  for (int i = 0; i < FList->count(); ++i)
    FList->item(i)->setCheckState(OffsetAt(copy, i).Enabled() ? Qt::Checked : Qt::Unchecked);
  ShowSelected();
}

TzelDateTimeOffset& TOffsetsTab::Selected() const {
  return OffsetAt(*FCopy, std::max(FList->currentRow(), 0));
}

void TOffsetsTab::ShowSelected() {
  FBinder.Load(Selected());
  ShowType();
}

void TOffsetsTab::ShowType() {
  const bool isLinked = FIsLinked->Value<bool>();
  const bool counts = Selected().Enabled();
  for (TFormField* const field : {FIsLinked, FValue}) field->SetEnabled(counts);
  FSource->setEnabled(counts);
  FValue->SetVisible(!isLinked);
  FSource->setVisible(isLinked);
  if (isLinked) FSource->SetDisplayDatalinkValue(*Selected().GetDataLink(), {});
}

void TOffsetsTab::ItemChecked(QListWidgetItem* item) {
  FList->setCurrentItem(item);
  Selected().SetEnabled(item->checkState() == Qt::Checked);
  ShowType();
  OnEdit();
}

void TOffsetsTab::Edited() {
  // Stores all fields. A field with its original value counts as unchanged, but the copy may
  // contain another value by now.
  FBinder.StoreAll(Selected());
  ShowType();
  OnEdit();
}

}  // namespace orv
