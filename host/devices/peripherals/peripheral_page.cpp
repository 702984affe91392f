#include "host/devices/peripherals/peripheral_page.h"

#include "common/text/translate.h"
#include "host/controls/layouts.h"
#include "host/controls/picture_view.h"
#include "host/devices/peripherals/option_list.h"
#include "host/devices/peripherals/option_parameters.h"
#include "model/devices/device/custom_device.h"
#include "model/devices/device/option_registry.h"

namespace orv {

TPeripheralPage::TPeripheralPage(TzelDeviceOptions& options)
    : FOptions(options),
      FList(new TOptionList(*options.Owner())),
      FPicture(new TPictureView({96, 72})) {
  auto* const column = new QVBoxLayout(this);
  auto& row = AddLayout<QHBoxLayout>(AddGroup(*column, N_("Connected peripheral")));
  row.addWidget(FPicture);
  row.addWidget(FList, 1);
  FParametersPlace = &AddGroup(*column, N_("Parameters"));
  FParametersPlace->addStretch();
  column->setStretch(1, 1);

  if (const TzelCustomDeviceOption* const fitted = options.GetOption(0))
    FList->SetOptionID(fitted->OptionID());
  ShowOption();
  connect(FList, &QComboBox::currentIndexChanged, this, &TPeripheralPage::FitChosenOption);
}

void TPeripheralPage::FitChosenOption() {
  delete std::exchange(FParameters, nullptr);
  FOptions.Clear();
  if (const int chosen = FList->OptionID(); chosen != TOptionList::kNone)
    FOptions.Add(TzelRegisterDevicesOptions::FindOption(chosen), chosen);
  ShowOption();
}

void TPeripheralPage::ShowOption() {
  const int chosen = FList->OptionID();
  TPicture picture;
  FOptions.Owner()->GetDeviceOptionPicture(chosen, picture);
  FPicture->SetPicture(&picture);

  FParameters =
      new TOptionParameters(chosen == TOptionList::kNone ? nullptr : FOptions.GetOption(0));
  FParametersPlace->insertWidget(0, FParameters);
  TabAfter(*FList, *FParameters);
}

void TPeripheralPage::Store() {
  FParameters->Store();
}

}  // namespace orv
