#include "model/base/stored_fields.h"
#include "model/devices/device/custom_device.h"
#include "model/devices/ports/port_registry.h"

namespace orv {
namespace {

void MediaFields(auto& media, auto field) {
  constexpr int kNoValue = -1;
  field.Optional("PrintedW", media.Width, double{kNoValue});
  field.Optional("PrintedH", media.Height, double{kNoValue});
  field.Optional("PrintedMID", media.MediaID, int64_t{kNoValue});
}

void SwitchFields(auto& basics, auto field) {
  field("SaveDeviceSettings", basics.SaveDeviceSettings);
  field("ForceTransparentDrawing", basics.ForceTransparentDrawing);
  field("DisplayRefresh", basics.DisplayRefresh);
}

void ReadAttribute(pugi::xml_node node, const char* name, QString& value) {
  if (const pugi::xml_attribute stored = node.attribute(name))
    value = QString::fromUtf8(stored.value());
}

}  // namespace

void TzelCustomDevice::LoadFromXML(pugi::xml_node node) {
  using enum TzelDeviceLabelSensor;
  TzelBase::LoadFromXML(node);
  ReadAttribute(node, "DeviceName", FBasics.DeviceName);
  ReadAttribute(node, "Description", FBasics.Description);
  SetModel(DevicesDBConnection(), xml::ReadInteger(node, "ModelID", ModelID()));
  FBasics.Enabled = xml::ReadBool(node, "Enabled", Enabled());
  FBasics.AllowComments = xml::ReadBool(node, "AllowComments", AllowComments());
  FBidir = xml::ReadBool(node, "Bidir", Bidir());
  DoBiDir(Bidir());
  MediaFields(FLastPrintedMedia, xml::TReader{node});
  FBasics.LabelSensor = xml::ReadOrdinal(node, "Sensor", zellsDefault, zellsReflexBottom);
  SwitchFields(FBasics, xml::TReader{node});

  // The changes of a port are not reported while it is loaded.
  const pugi::xml_node port = node.child("PortType");
  if (const auto* const portClass = StoredPortClass(ClassNameOf(port))) {
    FPort = portClass->Create(this);
    FPort->LoadFromXML(port);
  }
  FDeviceOptions.LoadFromXML(node);
}

void TzelCustomDevice::SaveToXML(pugi::xml_node node) const {
  TzelBase::SaveToXML(node);
  node.append_attribute("DeviceName") = qUtf8Printable(DeviceName());
  node.append_attribute("Description") = qUtf8Printable(GetDeviceDesc());
  xml::Write(node, "ModelID", ModelID());
  xml::Write(node, "Enabled", Enabled());
  xml::Write(node, "AllowComments", AllowComments());
  xml::Write(node, "Bidir", Bidir());
  MediaFields(FLastPrintedMedia, xml::TWriter{node});
  xml::Write(node, "Sensor", TzelDeviceLabelSensor(FBasics.LabelSensor));
  SwitchFields(FBasics, xml::TWriter{node});
  if (FPort) FPort->SaveToXML(xml::AppendPart(node, "PortType", FPort->GetPortClass().Name));
  FDeviceOptions.SaveToXML(node.append_child("DeviceOptions"));
}

}  // namespace orv
