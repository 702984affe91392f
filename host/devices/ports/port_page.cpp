#include "host/devices/ports/port_page.h"

#include <QComboBox>
#include <QLabel>

#include "host/controls/layouts.h"
#include "host/controls/picture_view.h"
#include "model/devices/device/custom_device.h"
#include "model/devices/ports/port_registry.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

constexpr const char* kPortTypeNames[] = {
    N_("zeldptTCP"),     N_("zeldptUSB"),       N_("zeldptSerial"), N_("zeldptParallel"),
    N_("zeldptUNC"),     N_("zeldptWindows"),   N_("zeldptFile"),   N_("zeldptFLTCPPort"),
    N_("zeldptDPLPort"), N_("zeldptDPLUSBPort")};

// Returns whether a plug-in serves this kind of port. The ports of lasers need none, since the
// lasers' own program communicates with them.
bool IsServed(TzelDevicePortType type) {
  return type == TzelDevicePortType::zeldptFLTCPPort || type == TzelDevicePortType::zeldptDPLPort ||
         TzelRegisterPortTypes::IsPortTypeRegistered(type);
}

}  // namespace

TPortPage::TPortPage(TzelCustomDevice& device, const char* caption, TPanelMaker makePanel)
    : FDevice(device),
      FMakePanel(std::move(makePanel)),
      FKinds(new QComboBox),
      FPicture(new TPictureView({72, 54})) {
  auto* const column = new QVBoxLayout(this);
  auto& row = AddLayout<QHBoxLayout>(*column);
  QLabel* const label = NewLabel(caption);
  label->setBuddy(FKinds);
  row.addWidget(label);
  row.addWidget(FKinds, 1);
  row.addWidget(FPicture);
  FPanelPlace = &AddLayout<QVBoxLayout>(*column);
  FFooter = &AddLayout<QVBoxLayout>(*column);
  column->addStretch();

  ListKinds();
  if (FKinds->count() == 0) return;
  UseChosenKind();
  connect(FKinds, &QComboBox::currentIndexChanged, this, [this] {
    UseChosenKind();
    if (OnPortChanged) OnPortChanged();
  });
}

void TPortPage::ListKinds() {
  const TzelDevicePortTypes allowed = FDevice.GetAllowedPorts();
  for (int number = 0; number < std::ssize(kPortTypeNames); ++number) {
    const auto type = static_cast<TzelDevicePortType>(number);
    if (!allowed.Contains(type) || !IsServed(type)) continue;
    FKinds->addItem(Tr(kPortTypeNames[number]), number);
    if (FDevice.Port() && FDevice.Port()->PortType() == type)
      FKinds->setCurrentIndex(FKinds->count() - 1);
  }
  SetText(*FKinds, N_("<none>"), "placeholderText");
}

void TPortPage::UseChosenKind() {
  delete std::exchange(FPanel, nullptr);
  FPicture->SetPicture(nullptr);
  try {
    const auto type = static_cast<TzelDevicePortType>(FKinds->currentData().toInt());
    if (!FDevice.Port() || FDevice.Port()->PortType() != type) {
      FDevice.CreateDevicePortType(type);
      FDevice.SetPortParamsChanged(true);
    }
    FPicture->SetPicture(FDevice.Port()->PortPicture());
    FPanel = FMakePanel(*FDevice.Port());
  } catch (const std::exception& error) {
    return ShowError(window(), QString::fromUtf8(error.what()));
  }
  if (!FPanel) return;
  FPanelPlace->addWidget(FPanel);
  TabAfter(*FKinds, *FPanel);
}

void TPortPage::Store() {
  if (FPanel) FPanel->Store();
}

}  // namespace orv
