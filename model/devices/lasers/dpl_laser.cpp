#include "model/devices/lasers/dpl_laser.h"

#include "model/devices/basics/published_settings.h"
#include "model/devices/ports/laser_ports.h"

namespace orv {
namespace {

constexpr char kJumpDelays[] = "JumpDelaysArray";

void Fields(auto& head, auto field) {
  TzelDPLPowerWindow::Fields(head.PowerWindow, field);
  field("ThetaIncrement", head.Increment);
  field("UsePincushionX", head.UsePincushionX);
  field("UsePincushionY", head.UsePincushionY);
  field("PincushionValueX", head.PincushionValueX);
  field("PincushionValueY", head.PincushionValueY);
  field("AutoFirstPulseSuppr", head.AutoFirstPulseSuppression);
  TzelDPLCornerDelay::Fields(head.CornerDelay, field);
  field("IdlePower", head.IdlePower);
  field("ZeroPowerAfterMark", head.ZeroPowerAfterMark);
  field("ShutterLock", head.ShutterLock);
  field("PilotLaser", head.PilotLaser);
  field("HPGLum", head.HPGL_um);
  field("MirrorX", head.MirrorX);
  field("MirrorY", head.MirrorY);
}

}  // namespace

const TzelDeviceClass TzelDPLLaserDevice::kClass =
    TzelDeviceClass::Of<TzelDPLLaserDevice>("TzelDPLLaserDevice");

TzelDPLLaserDevice::TzelDPLLaserDevice()
    : TzelLaserDevice(TzelDeviceType::zeldtDPLLaser,
                      TzelDeviceOptionFamily::zeloDPLLaserPeripheral) {
  SetFieldRotation(-90);
}

bool TzelDPLLaserDevice::IsUSBGeneration() const {
  const auto* const port = dynamic_cast<const TzelDPLPort*>(Port());
  return port && port->USBPort();
}

void TzelDPLLaserDevice::SetPowerWindow(const TzelDPLPowerWindow& value) {
  constexpr double kFullPower = TzelDPLPowerWindow::kFullPower;
  TzelDPLPowerWindow& window = FHead.PowerWindow = value;
  if (window.Max() < 0 || window.Max() > kFullPower) window.SetMax(kFullPower);
  if (window.Min() < 0 || window.Min() > window.Max()) window.SetMin(0);
}

void TzelDPLLaserDevice::Assign(const TzelCustomDevice& source, bool statusCopy, bool copyID) {
  TzelLaserDevice::Assign(source, statusCopy, copyID);
  if (const auto* const laser = dynamic_cast<const TzelDPLLaserDevice*>(&source))
    FHead = laser->FHead;
}

void TzelDPLLaserDevice::LoadFromXML(pugi::xml_node node) {
  TzelLaserDevice::LoadFromXML(node);
  Fields(FHead, xml::TReader{node});
  FHead.JumpDelays.LoadFromXML(node.child(kJumpDelays));
}

void TzelDPLLaserDevice::SaveToXML(pugi::xml_node node) const {
  TzelLaserDevice::SaveToXML(node);
  Fields(FHead, xml::TWriter{node});
  const pugi::xml_node present = node.child(kJumpDelays);
  FHead.JumpDelays.SaveToXML(present ? present : node.append_child(kJumpDelays));
}

const TPropertyTable& TzelDPLLaserDevice::Published() const {
  using T = TzelDPLLaserDevice;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::PowerWindow>("PowerWindow", "TzelDPLPowerWindow"),
      Publish<&T::CornerDelay>("CornerDelay", "TzelDPLCornerDelay"),
      Publish<&T::JumpDelays>("JumpDelays", "TzelDPLJumpDelays"),
      PublishSetting<&T::GetFieldRotation, &T::SetFieldRotation>("FieldRotation"),
      PublishSetting<&T::Increment, &T::SetIncrement>("Increment"),
      PublishSetting<&T::PincushionValueX, &T::SetPincushionValueX>("PincushionValueX"),
      PublishSetting<&T::PincushionValueY, &T::SetPincushionValueY>("PincushionValueY"),
      PublishSetting<&T::IdlePower, &T::SetIdlePower>("IdlePower"),
      PublishSetting<&T::HPGL_um, &T::SetHPGL_um>("HPGL_um"),
      PublishSetting<&T::UsePincushionX, &T::SetUsePincushionX>("UsePincushionX"),
      PublishSetting<&T::UsePincushionY, &T::SetUsePincushionY>("UsePincushionY"),
      PublishSetting<&T::MirrorX, &T::SetMirrorX>("MirrorX"),
      PublishSetting<&T::MirrorY, &T::SetMirrorY>("MirrorY"),
      PublishSetting<&T::AutoFirstPulseSuppression, &T::SetAutoFirstPulseSuppression>(
          "AutoFirstPulseSuppression"),
      PublishSetting<&T::ZeroPowerAfterMark, &T::SetZeroPowerAfterMark>("ZeroPowerAfterMark"),
      PublishSetting<&T::ShutterLock, &T::SetShutterLock>("ShutterLock"),
      PublishSetting<&T::PilotLaser, &T::SetPilotLaser>("PilotLaser"),
      PublishSetting<&T::PilotOffsetX, &T::SetPilotOffsetX>("PilotOffsetX"),
      PublishSetting<&T::PilotOffsetY, &T::SetPilotOffsetY>("PilotOffsetY"),
      PublishSetting<&T::FirstOnDelay, &T::SetFirstOnDelay>("FirstOnDelay"),
  };
  static const TPropertyTable kTable{kClass.Name, kProperties, &TzelLaserDevice::Published()};
  return kTable;
}

}  // namespace orv
