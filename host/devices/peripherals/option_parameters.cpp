#include "host/devices/peripherals/option_parameters.h"

#include <QCheckBox>
#include <QGroupBox>
#include <QLabel>

#include "common/computer/ports.h"
#include "common/text/translate.h"
#include "host/controls/choices.h"
#include "host/controls/layouts.h"
#include "host/devices/peripherals/cut_rhythm.h"
#include "host/devices/peripherals/label_sensors.h"
#include "model/devices/options/cutters.h"
#include "model/devices/options/peel_off.h"
#include "model/devices/options/tear_off.h"
#include "model/devices/printer/printer_model.h"

namespace orv {
namespace {

using TOption = TzelCustomDeviceOption;

// Returns access to a setting of the class `Option`. The option must belong to that class.
template <typename Option, typename Result, typename Value>
TBinder<TOption>::TAccess Setting(Result (Option::*get)() const, void (Option::*set)(Value)) {
  return {[get](const TOption& option) { return (static_cast<const Option&>(option).*get)(); },
          [set](TOption& option, Value value) { (static_cast<Option&>(option).*set)(value); }};
}

template <typename T>
TControlMaker Within(const TOptionRange<T>& range, const char* unit = "") {
  const int decimals = std::is_integral_v<T> ? 0 : 1;
  const double step = range.Step > 0 ? range.Step : 1;
  return controls::Number({double(range.Min), double(range.Max), decimals, step}, unit);
}

constexpr const char* kAddedToPrinters = N_("mm + printer setup value");

}  // namespace

TOptionParameters::TOptionParameters(TzelCustomDeviceOption* option)
    : FOption(option), FGroups(new QHBoxLayout(this)) {
  FGroups->setContentsMargins({});
  const TzelCustomDevice* const device = option ? option->GetDevice() : nullptr;
  if (dynamic_cast<TzelOptionLabelMarker*>(option))
    AddLabelMarker(*device);
  else if (const auto* const printer = dynamic_cast<const TPrinterModelDevice*>(device))
    AddPrinterGroups(*printer);

  if (FMainGroup)
    FBinder.Load(*option);
  else
    FGroups->addWidget(NewLabel(N_("No parameter to configure for this option")));
}

void TOptionParameters::Store() {
  if (!FMainGroup) return;
  FOption->SetEnabled(FMainGroup->isChecked());
  if (auto* const tearOff = dynamic_cast<TzelOptionTearOff*>(FOption)) tearOff->SetTearOff(true);
  if (auto* const peelOff = dynamic_cast<TzelOptionPeelOff*>(FOption)) peelOff->SetPeelOff(true);
  // Stores all fields, even unchanged ones: a new cutter shows the amount 1 but has 0.
  FBinder.StoreAll(*FOption);
}

QVBoxLayout& TOptionParameters::AddMainGroup(const QString& title) {
  FMainGroup = new QGroupBox(title);
  FMainGroup->setCheckable(true);
  FMainGroup->setChecked(FOption->Enabled());
  FGroups->addWidget(FMainGroup);
  return *new QVBoxLayout(FMainGroup);
}

void TOptionParameters::Follow(TFormField& field, std::vector<const TFormField*> checkBoxes) {
  const auto update = [&field, checkBoxes] {
    field.SetEnabled(std::ranges::any_of(checkBoxes, &TFormField::Value<bool>));
  };
  for (const TFormField* const box : checkBoxes)
    connect(&box->Control<QCheckBox>(), &QCheckBox::toggled, &field.Control(), update);
  update();
}

void TOptionParameters::AddPrinterGroups(const TPrinterModelDevice& printer) {
  if (dynamic_cast<TzelOptionTearOff*>(FOption)) AddTearOff(printer);
  if (dynamic_cast<TzelOptionPeelOff*>(FOption)) AddPeelOff(printer);
  if (dynamic_cast<TzelOptionCutter*>(FOption)) AddCutter(printer);
  if (dynamic_cast<TzelOptionPerforator*>(FOption)) AddPerforator(printer);
}

void TOptionParameters::AddTearOff(const TPrinterModelDevice& printer) {
  using T = TzelOptionTearOff;
  FBinder.Add(AddFormGroup(AddMainGroup(Tr("Tear off"))),
              {{N_("Tear off position"), Within(printer.TearOffOffset(), kAddedToPrinters),
                Setting(&T::TearOffOffset, &T::SetTearOffOffset)}});
}

void TOptionParameters::AddPeelOff(const TPrinterModelDevice& printer) {
  using T = TzelOptionPeelOff;
  const bool isApplicator = dynamic_cast<TzelOptionApplicator*>(FOption);
  const bool isBelt = dynamic_cast<TzelOptionBeltApplicator*>(FOption);
  const QString family = printer.GetDeviceOptionFamilyName(
      isApplicator || isBelt ? FOption->OptionFamilyID() : TzelDeviceOptionFamily::zeloPeelOff);
  QVBoxLayout& group = AddMainGroup(family.isEmpty() ? Tr("Peel off") : Translated(family));
  QFormLayout& form = AddFormGroup(group);
  FBinder.Add(form, {{N_("Peel off position"), Within(printer.PeelOffOffset(), kAddedToPrinters),
                      Setting(&T::PeelOffOffset, &T::SetPeelOffOffset)}});
  if (isApplicator) AddApplicator(form, printer);
  if (isBelt) AddBeltApplicator(form, printer);
}

void TOptionParameters::AddApplicator(QFormLayout& form, const TPrinterModelDevice& printer) {
  using T = TzelOptionApplicator;
  const char* const unit = N_("ms");
  FBinder.Add(form, {{N_("Support delay on"), Within(printer.ApplicatorStartDelayAir(), unit),
                      Setting(&T::StartDelaySupportAir, &T::SetStartDelaySupportAir)},
                     {N_("Support delay off"), Within(printer.ApplicatorStopDelayAir(), unit),
                      Setting(&T::StopDelaySupportAir, &T::SetStopDelaySupportAir)},
                     {N_("Delay time"), Within(printer.ApplicatorStartDelayPrint(), unit),
                      Setting(&T::StartDelayPrint, &T::SetStartDelayPrint)},
                     {N_("Lock time"), Within(printer.ApplicatorLockTime(), unit),
                      Setting(&T::LockTime, &T::SetLockTime)},
                     {N_("Blow time"), Within(printer.ApplicatorBlowTime(), unit),
                      Setting(&T::BlowTime, &T::SetBlowTime)}});
}

void TOptionParameters::AddBeltApplicator(QFormLayout& form, const TPrinterModelDevice& printer) {
  using T = TzelOptionBeltApplicator;
  FBinder.Add(form, {{N_("Apply running"), Within(printer.BeltApplicatorApplyRunning(), N_("mm")),
                      Setting(&T::ApplyRunning, &T::SetApplyRunning)},
                     {N_("Conveyor speed"),
                      controls::NumberList({100, 150, 220, 300, 450, 500}, N_("mm/s"), -1),
                      Setting(&T::ConveyorSpeed, &T::SetConveyorSpeed)},
                     {N_("Label position"), Within(printer.BeltApplicatorLabelPosition(), N_("mm")),
                      Setting(&T::LabelPosition, &T::SetLabelPosition)},
                     {N_("Delay time"), Within(printer.ApplicatorStartDelayPrint(), N_("ms")),
                      Setting(&T::StartDelayPrint, &T::SetStartDelayPrint)}});
}

void TOptionParameters::AddCutter(const TzelCustomDevice& device) {
  using T = TzelOptionCutter;
  const TControlMaker firstCut = Within(device.CutterOffset1(), N_("mm"));
  TFormField *beforeJob, *offset;
  FBinder.Add(AddFormGroup(AddMainGroup(Tr("CutGroup"))),
              {{"", CutRhythm, Setting(&T::CutterAmount, &T::SetCutterAmount)},
               {N_("First cut position"), firstCut, Setting(&T::CutterDisp1, &T::SetCutterDisp1)},
               {N_("Second cut position"), Within(device.CutterOffset2(), N_("mm")),
                Setting(&T::CutterDisp2, &T::SetCutterDisp2)},
               {N_("Cut before print job"),
                controls::Check(),
                Setting(&T::CutBeforeJob, &T::SetCutBeforeJob),
                {.Field = &beforeJob}},
               {N_("Offset"),
                firstCut,
                Setting(&T::CutBeforeJobOffset, &T::SetCutBeforeJobOffset),
                {.Field = &offset}}});
  Follow(*offset, {beforeJob});
}

void TOptionParameters::AddPerforator(const TPrinterModelDevice& printer) {
  using T = TzelOptionPerforator;
  const TControlMaker offset = Within(printer.CutterOffset1(), N_("mm"));
  TFormField *each, *eachOffset, *beforeJob, *beforeJobOffset, *depth;
  FBinder.Add(AddFormGroup(*FGroups, N_("Perforate")),
              {{N_("Perforate each label"),
                controls::Check(),
                Setting(&T::ActivatePerforator, &T::SetActivatePerforator),
                {.Field = &each}},
               {N_("Offset"),
                offset,
                Setting(&T::PerforatorDisp1, &T::SetPerforatorDisp1),
                {.Field = &eachOffset}},
               {N_("Perforate before print job"),
                controls::Check(),
                Setting(&T::PerforateBeforeJob, &T::SetPerforateBeforeJob),
                {.Field = &beforeJob}},
               {N_("Offset"),
                offset,
                Setting(&T::PerforateBeforeJobOffset, &T::SetPerforateBeforeJobOffset),
                {.Field = &beforeJobOffset}},
               {N_("Perforating depth"),
                Within(printer.PerforatorDepth()),
                Setting(&T::PerforatingDepth, &T::SetPerforatingDepth),
                {.Field = &depth}}});
  Follow(*eachOffset, {each});
  Follow(*beforeJobOffset, {beforeJob});
  Follow(*depth, {each, beforeJob});
}

void TOptionParameters::AddLabelMarker(const TzelCustomDevice& device) {
  using T = TzelOptionLabelMarker;
  AddCutter(device);
  auto& side = AddLayout<QVBoxLayout>(*FGroups);
  FBinder.Add(AddFormGroup(side, N_("Label")),
              {{N_("Label sensor"),
                LabelSensorList(device),
                {[](const TOption& option) { return option.GetDevice()->GetLabelSensor(); },
                 [](TOption& option, TzelDeviceLabelSensor sensor) {
                   option.GetDevice()->SetLabelSensor(sensor);
                 }}}});
  FBinder.Add(AddFormGroup(side, N_("Communication port")),
              {{N_("Port"), controls::TextList(SerialPortNames()),
                Setting(&T::SerialPort, &T::SetSerialPort)}});
}

}  // namespace orv
