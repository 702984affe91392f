#include "plugins/designer/properties/widgets/counter_group.h"

#include <QFileDialog>
#include <QLineEdit>
#include <QRegularExpressionValidator>
#include <QVBoxLayout>

#include "common/computer/system_folders.h"
#include "common/ui/dialog_filter.h"
#include "common/ui/file_dialog.h"
#include "model/document/widgets/counter.h"
#include "model/objects/barcodes/symbologies/retail.h"
#include "model/objects/text/text.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/forms/task_dialog.h"
#include "plugins/designer/properties/widgets/counter_controls.h"
#include "plugins/designer/properties/widgets/counter_mask.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;
using T = TzelCounter;

// Lets the user choose the counter's file, which need not exist yet. An empty field gets the proposed
// file even when the user cancels: it is meant as the usual place for counters.
std::optional<QString> AskForCounterFile(QWidget& window, const QString& present) {
  const QString proposal =
      present.isEmpty() ? TzelSystemFolders().GetZelCommonDocumentsFolder() + Tr("Counter.cpt")
                        : present;
  QFileDialog dialog(&window, Tr("Counter file"), proposal);
  dialog.setNameFilters(
      TzelUtils::DialogNameFilters(Tr("Counter files (*.cpt)|*.cpt|All files (*.*)|*.*")));
  dialog.setDefaultSuffix(u"cpt"_s);
  PrepareFileDialog(dialog);
  return dialog.exec() == QDialog::Accepted ? dialog.selectedFiles().front() : proposal;
}

void SetMaximum(T& counter, qulonglong maximum) {
  if (maximum == counter.GetMaxValue()) return;
  counter.SetMaxValue(maximum);
  for (int i = 0; i < counter.GetClientCount(); ++i) {
    if (auto* const text =
            dynamic_cast<TzelText*>(IzelLinkedWidget::GetShape(counter.GetClient(i))))
      FitMaskToCounter(text->GetMask(), counter);
  }
}

void SetStandaloneName(T& counter, const QString& name) {
  if (counter.StandaloneSave()) counter.SetStandaloneFilename(name);
}

QString FileOf(const T& counter) {
  return counter.SaveToFile() ? counter.FilePath() : QString();
}

void SetFile(T& counter, const QString& path) {
  if (counter.SaveToFile()) counter.SetFilePath(path);
}

// Returns whether a printer can count by itself, which is only possible with these number systems.
bool CanBeStandalone(TzelNumberBase kind) {
  return kind == TzelNumberBase::zelnbDecimal || kind == TzelNumberBase::zelnbHexa;
}

}  // namespace

TCounterGroup::TCounterGroup() : FZeros(NewWrappedLabel()) {
  auto* const column = new QVBoxLayout(this);
  FBinder.Add(
      AddFormGroup(*column),
      {{N_("KindOfCounter"),
        controls::Choice(
            {N_("zelnbDecimal"), N_("zelnbAlpha"), N_("zelnbAlphaNumeric"), N_("zelnbHexa")}),
        {&T::KindOfCounter, &T::SetKindOfCounter},
        {.Field = &FKind, .OnEdit = [this] { ApplyCptCurrentValueType(); }, .StoreOrder = -2}},
       {N_("ResetAfterPrinting"),
        controls::Check(),
        {&T::ResetAfterPrinting, &T::SetResetAfterPrinting},
        {.Hint = N_("The next job begins with the same value again")}}});
  AddValue(AddFormGroup(*column, N_("Value")));
  column->addWidget(FZeros);
  AddStorage(AddFormGroup(*column));
  column->addStretch();
}

void TCounterGroup::AddValue(QFormLayout& form) {
  // The maximum must be stored before the value, because the old maximum could limit the new value.
  FBinder.Add(
      form, {{N_("CurrentValue"),
              TZelBigUpDown::Control,
              {&T::GetCurrentValue, &T::SetCurrentValue},
              {.Field = &FValue, .OnEdit = [this] { ShowZeros(); }}},
             {N_("MaxValue"),
              TMaximumList::Control,
              {&T::GetMaxValue, SetMaximum},
              {.Field = &FMaximum, .OnEdit = [this] { LimitValue(); }, .StoreOrder = -1}},
             {N_("Increment"), controls::Number({-9999, 9999}), {&T::Increment, &T::SetIncrement}},
             {N_("Freq"),
              controls::Number({1, 999999}),
              {&T::Freq, &T::SetFreq},
              {.Hint = N_("How many labels in a row carry the same value")}}});
}

void TCounterGroup::AddStorage(QFormLayout& form) {
  constexpr int kLongestStandaloneName = 8;
  const auto edited = [this] { StorageEdited(); };
  FBinder.Add(
      form, {{N_("StandaloneSave"),
              controls::Check(),
              {&T::StandaloneSave, &T::SetStandaloneSave},
              {.Hint = N_("The printer counts on from a value of its own, not from the current "
                          "value here. Labels share it when the names are the same."),
               .Field = &FStandalone,
               .OnEdit = edited}},
             {"",
              controls::Text(kLongestStandaloneName),
              {&T::GetStandaloneFilename, SetStandaloneName},
              {.Hint = N_("Name of the standalone counter file"),
               .Field = &FStandaloneName,
               .Placeholder = N_("Enter a counter name here")}},
             {N_("SaveToFile"),
              controls::Check(),
              {&T::SaveToFile, &T::SetSaveToFile},
              {.Hint = N_("The next job goes on counting. Several labels can share the file."),
               .Field = &FToFile,
               .OnEdit = edited}},
             {"", controls::BrowsedText(AskForCounterFile), {FileOf, SetFile}, {.Field = &FFile}}});
  FStandaloneName->Control<QLineEdit>().setValidator(
      new QRegularExpressionValidator(QRegularExpression(u"\\S*"_s), this));
}

bool TCounterGroup::AppliesTo(const TZWDeShapeBase& object) const {
  return IsOneOf<T>(object);
}

void TCounterGroup::Load(TZWDeShapeBase& object) {
  const auto& counter = static_cast<const T&>(object);
  FMaximum->Control<TMaximumList>().SetKind(counter.KindOfCounter());
  FValue->Control<TZelBigUpDown>().SetRange(counter.KindOfCounter(), counter.GetMaxValue());
  FBinder.Load(counter);
  EnableStorage();
  ShowZeros();
}

void TCounterGroup::ApplyCptCurrentValueType() {
  FMaximum->Control<TMaximumList>().SetKind(FKind->Value<TzelNumberBase>());
  LimitValue();
  if (!CanBeStandalone(FKind->Value<TzelNumberBase>()) && FStandalone->Value<bool>())
    FStandalone->Set(false);
  EnableStorage();
}

void TCounterGroup::LimitValue() {
  FValue->Control<TZelBigUpDown>().SetRange(FKind->Value<TzelNumberBase>(),
                                            FMaximum->Value<qulonglong>());
  ShowZeros();
}

void TCounterGroup::ShowZeros() {
  const auto kind = FKind->Value<TzelNumberBase>();
  const auto digits = [&](const TFormField& field) {
    return TzelUtils::ConvertValueToStr(field.Value<qulonglong>(), kind);
  };
  const QString shown = digits(*FValue);
  const QString printed = shown.rightJustified(digits(*FMaximum).size(), u'0');
  FZeros->setText(Tr("Printers of the devices list write as many digits as the maximum has. This "
                     "barcode holds %1 there, and not %2.")
                      .arg(printed, shown));
  // An SSCC always has the zeros.
  const TZWDeShapeBase& object = *Session().Object;
  const bool canDiffer = IsOneOf<TzelBarcode>(object) && !IsOneOf<TzelBC_EAN18>(object);
  FZeros->setVisible(canDiffer && printed != shown);
}

void TCounterGroup::StorageEdited() {
  // Each of the two ways of storing switches the other one off. The file is stored last, so that it
  // has priority.
  FToFile->Touch();
  FFile->Touch();
  EnableStorage();
}

void TCounterGroup::EnableStorage() {
  const bool canBeStandalone = CanBeStandalone(FKind->Value<TzelNumberBase>());
  FStandalone->SetEnabled(canBeStandalone);
  FStandaloneName->SetEnabled(canBeStandalone && FStandalone->Value<bool>());
  FFile->SetEnabled(FToFile->Value<bool>());
}

bool TCounterGroup::Check(TZWDeShapeBase&) {
  if (!FToFile->Value<bool>() || !FFile->Value<QString>().isEmpty()) return true;
  const QString warning =
      Tr("You choose to save the counter value in a file, but you didn't set a filename.\r\nPlease "
         "set a filename or your counter will not work properly!");
  return ShowTaskDialog(this, {.Title = Tr("Warning"),
                               .Content = warning,
                               .Icon = QMessageBox::Warning,
                               .Buttons = QMessageBox::Ok | QMessageBox::Retry}) ==
         TModalResult::mrOk;
}

void TCounterGroup::Store(TZWDeShapeBase& object) {
  StoreRows(FBinder, static_cast<T&>(object));
}

}  // namespace orv
