#include "host/devices/setup/settings_pages.h"

#include <QComboBox>
#include <QFormLayout>
#include <QRadioButton>

#include "host/controls/choices.h"
#include "host/controls/layouts.h"
#include "host/devices/peripherals/label_sensors.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

using T = TzelDirectPrinterDevice;

constexpr TzelDevicePrintMode kPrintModes[] = {TzelDevicePrintMode::zelpmThermalTransfer,
                                               TzelDevicePrintMode::zelpmDirectThermal};

int PrintModeIndex(const T& printer) {
  return printer.PrintMode() == kPrintModes[0] ? 0 : 1;
}

void SetPrintModeIndex(T& printer, int index) {
  printer.SetPrintMode(kPrintModes[index]);
}

TControlMaker Offset(double min, double max, const char* unit) {
  return controls::Number({min, max, 1, 0.1}, unit);
}

}  // namespace

TSettingsPages::TSettingsPages(TzelDirectPrinterDevice& printer, bool isDocumentPrinter)
    : FPrinter(printer) {
  AddPrintingPage();
  AddMachinePage(isDocumentPrinter);
  AddImagePage();
  FBinder.Load(printer);
}

void TSettingsPages::Store() {
  // If the model does not support a value, the list shows its first item. The shown value is then
  // stored even if the user has not changed it.
  for (TFormField* const field : FBinder.Fields())
    if (qobject_cast<QComboBox*>(&field->Control())) field->Touch();
  FBinder.Store(FPrinter);
}

void TSettingsPages::AddSwitches(QFormLayout& form, std::initializer_list<TSwitch> switches) {
  for (const TSwitch& row : switches) {
    TFormField* field;
    FBinder.Add(
        form, {{row.Caption, controls::Check(), row.Access, {.Hint = row.Hint, .Field = &field}}});
    field->SetEnabled(row.IsAvailable);
  }
}

TControlMaker TSettingsPages::SpeedControl() const {
  if (!FPrinter.IsPrintSpeedLevelAvailable())
    return controls::NumberList(FPrinter.GetPrintSpeedList().Values(), N_("mm/s"));
  return controls::Slider(FPrinter.PrintSpeedLevelMin(), FPrinter.PrintSpeedLevelMax(),
                          std::max(FPrinter.PrintSpeedLevelStep(), 1),
                          [](int level) { return QString::number(level) + u' ' + Tr("mm/s"); });
}

void TSettingsPages::AddPrintingPage() {
  QVBoxLayout& page = AddPage(*this, N_("PrintingTopic"));
  // The newer boards expect an absolute heat level.
  const TzelDeviceElectronic board = FPrinter.GetCPUType();
  const bool isAbsolute =
      board == TzelDeviceElectronic::zeleBoard8 || board == TzelDeviceElectronic::zeleBoard9;
  const TNumberRange heat{double(FPrinter.TemperatureMin()), double(FPrinter.TemperatureMax())};
  FBinder.Add(AddFormGroup(page, N_("General")),
              {{N_("Heat level"),
                controls::Number(heat, isAbsolute ? "" : N_("+ printer setup value")),
                {&T::Temperature, &T::SetTemperature}},
               {N_("Print speed"), SpeedControl(), {&T::PrintSpeed, &T::SetPrintSpeed}}});

  auto& row = AddLayout<QHBoxLayout>(page);
  AddPrintModes(row);
  AddSwitches(
      AddFormGroup(row, N_("Options")),
      {{N_("180 rotation"),
        {&T::Rotate180, &T::SetRotate180},
        FPrinter.IsRotateLabelAvailable(),
        N_("The rotation is done by device itself")},
       {N_("Mirrored label"), {&T::Mirrored, &T::SetMirrored}, FPrinter.IsMirrorLabelAvailable()},
       {N_("Negative label"), {&T::Negative, &T::SetNegative}, FPrinter.IsNegativeLabelAvailable()},
       {N_("Slashed zeros (depending on font)"),
        {&T::SlashedZero, &T::SetSlashedZero},
        FPrinter.IsSlashedZeroAvailable()}});
  FBinder.Add(
      AddFormGroup(page, N_("Label")),
      {{N_("Label sensor"), LabelSensorList(FPrinter), {&T::GetLabelSensor, &T::SetLabelSensor}}});
  page.addStretch();
}

void TSettingsPages::AddPrintModes(QBoxLayout& column) {
  TFormField* modes;
  FBinder.Add(AddFormGroup(column, N_("Print mode")),
              {{"",
                controls::RadioButtons({N_("Thermal transfer"), N_("Direct thermal")}),
                {PrintModeIndex, SetPrintModeIndex},
                {.Field = &modes}}});
  const auto buttons = modes->Control().findChildren<QRadioButton*>();
  for (int i = 0; i < buttons.size(); ++i)
    buttons[i]->setEnabled(FPrinter.IsPrintModeAvailable(kPrintModes[i]));
}

void TSettingsPages::AddMachinePage(bool isDocumentPrinter) {
  QVBoxLayout& page = AddPage(*this, N_("Machine"));
  auto& row = AddLayout<QHBoxLayout>(page);
  auto& left = AddLayout<QVBoxLayout>(row, 1);
  FBinder.Add(AddFormGroup(left, N_("Printhead position")),
              {{N_("X"),
                Offset(FPrinter.OffsetXMin(), FPrinter.OffsetXMax(), N_("mm")),
                {&T::OffsetX, &T::SetOffsetX}},
               {N_("Y"),
                Offset(FPrinter.OffsetYMin(), FPrinter.OffsetYMax(), N_("mm")),
                {&T::OffsetY, &T::SetOffsetY}}});
  AddBackfeed(left);
  AddSwitches(AddFormGroup(row, N_("Options")),
              {{N_("Single buffer"),
                {&T::SingleBuffer, &T::SetSingleBuffer},
                FPrinter.IsSingleBufferAvailable()},
               {N_("Unique label"),
                {&T::UniqueLabel, &T::SetUniqueLabel},
                FPrinter.IsUniqueLabelAvailable()},
               {N_("Ignore paper end"),
                {&T::IgnorePaperEnd, &T::SetIgnorePaperEnd},
                FPrinter.IsIgnorePaperEndAvailable()},
               {N_("Ribbon saver"),
                {&T::RibbonSaver, &T::SetRibbonSaver},
                FPrinter.IsRibbonSaverAvailable()},
               {N_("Set date and time"), {&T::SetDateTime, &T::SetSetDateTime}, !isDocumentPrinter},
               {N_("Enable printer"), {&T::Enabled, &T::SetDeviceEnabled}, !isDocumentPrinter},
               {N_("Comments in Quillan output"), {&T::AllowComments, &T::SetAllowComments}},
               {N_("Discard label position"),
                {&T::DiscardLabelPosition, &T::SetDiscardLabelPosition},
                FPrinter.IsDiscardLabelPositionAvailable()}});
  if (FPrinter.IsKSeries()) AddTwoHeads(page);
  FBinder.Add(AddFormGroup(page),
              {{N_("Description"), controls::Text(), {&T::GetDeviceDesc, &T::SetDeviceDesc}}});
  page.addStretch();
}

void TSettingsPages::AddBackfeed(QBoxLayout& column) {
  QFormLayout& form = AddFormGroup(column, N_("Backfeed"));
  FBinder.Add(form, {{N_("Mode"),
                      controls::Choice({N_("zelbfAlways"), N_("zelbfSmart")}),
                      {&T::Backfeed, &T::SetBackfeed}},
                     {N_("Backfeed speed"),
                      controls::NumberList(FPrinter.GetBackfeedSpeedList().Values(), N_("mm/s")),
                      {&T::BackfeedSpeed, &T::SetBackfeedSpeed}}});
  form.parentWidget()->setEnabled(FPrinter.IsBackFeedAvailable());
}

void TSettingsPages::AddTwoHeads(QBoxLayout& column) {
  const char* const unit = N_("mm + printer setup value");
  QFormLayout& form = AddFormGroup(column, N_("K-Series"));
  AddSwitches(form, {{N_("Top same as bottom"),
                      {&T::TopSameAsBottom, &T::SetTopSameAsBottom},
                      FPrinter.IsTopSameAsBottomAvailable()}});
  TFormField *x, *y;
  FBinder.Add(form, {{N_("Heads offset X"),
                      Offset(FPrinter.HeadsOffsetXMin(), FPrinter.HeadsOffsetXMax(), unit),
                      {&T::HeadsOffsetX, &T::SetHeadsOffsetX},
                      {.Field = &x}},
                     {N_("Heads offset Y"),
                      Offset(FPrinter.HeadsOffsetYMin(), FPrinter.HeadsOffsetYMax(), unit),
                      {&T::HeadsOffsetY, &T::SetHeadsOffsetY},
                      {.Field = &y}}});
  for (TFormField* const offset : {x, y}) offset->SetEnabled(FPrinter.IsHeadsOffsetAvailable());
}

void TSettingsPages::AddImagePage() {
  QVBoxLayout& page = AddPage(*this, N_("Image output"));
  QFormLayout& graphics = AddFormGroup(page, N_("Graphics"));
  SetHint(*graphics.parentWidget(), "", N_("Select the graphics settings"));
  FBinder.Add(graphics,
              {{N_("Global graphics brightness"),
                controls::Slider(-20, 20, 1, [](int value) { return QString::number(value); }),
                {&T::GraphicsBrightness, &T::SetGraphicsBrightness}},
               {N_("Image format"),
                controls::ValueList(
                    {{Tr("zeldpfIMG"), 0LL}, {Tr("zeldpfIMGASCII"), 1LL}, {Tr("zeldpfPNG"), 2LL}}),
                {&T::PictureFormat, &T::SetPictureFormat}}});

  QFormLayout& rotation = AddFormGroup(page, N_("Print image rotation"));
  SetHint(*rotation.parentWidget(), "", N_("Select the document printout orientation"));
  FBinder.Add(rotation,
              {{"",
                controls::RadioButtons({N_("0 deg"), N_("90 deg"), N_("180 deg"), N_("270 deg")}),
                {&T::PrintImageRotation, &T::SetPrintImageRotation}}});
  page.addStretch();
}

}  // namespace orv
