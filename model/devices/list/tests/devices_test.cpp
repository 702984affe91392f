#include "model/base/errors.h"
#include "model/devices/list/device_registry.h"
#include "model/devices/ports/tcp_port.h"
#include "model/devices/testing/devices_fixture.h"

namespace orv {
namespace {

using enum TzelDeviceAssignOp;
using enum TzelDeviceIntStatus;

class DeviceList : public DevicesFixture {
 protected:
  DeviceList() {
    for (const char* const name : {"beta", "gamma", "Alpha"}) New().SetDeviceName(name);
    FDevices.SetCurrentDeviceIndex(1);
  }

  static QString Names(const TzelDevices& devices) {
    QStringList names;
    for (const auto& device : devices.List()) names += device->DeviceName();
    return names.join(' ');
  }
};

TEST_F(DeviceList, SortingKeepsTheCurrentDeviceButDeletingOnlyTheIndex) {
  FDevices.Sort();
  EXPECT_EQ(Names(FDevices), "Alpha beta gamma");
  EXPECT_EQ(FDevices.GetCurrentDevice()->DeviceName(), "gamma");
  FDevices.Delete(0);
  EXPECT_EQ(FDevices.CurrentDeviceIndex(), 2);
  EXPECT_FALSE(FDevices.GetCurrentDevice());
  EXPECT_THROW(FDevices.GetDevice(2), EzelOutOfRange);
}

TEST_F(DeviceList, EventsComeInOrderAndOnlyForWhatHappens) {
  std::string events;
  const auto note = [&](char letter) { return [&events, letter](auto&) { events += letter; }; };
  FDevices.OnAddDevice = note('a');
  FDevices.OnBeforeDeviceRemove = note('r');
  FDevices.OnChange = note('c');
  FDevices.OnDeviceIndexChanged = note('i');
  FDevices.SetOnDeviceChanged(note('d'));
  FDevices.SetOnDeviceParamChanged(note('p'));

  TzelDirectPrinterDevice& added = New();
  FDevices.SetCurrentDevice(&added);
  added.SetTemperature(3);
  FDevices.GetDevice(0)->SetDeviceName("delta");
  FDevices.Delete(&added);
  EXPECT_EQ(std::exchange(events, ""), "acipdrc");

  FDevices.SetCurrentDeviceIndex(3);
  FDevices.Delete(-1);
  FDevices.GetDevice(0)->SetDeviceName("delta");
  FDevices.GetDevice(0)->Assign(TzelDirectPrinterDevice(), true, true);
  EXPECT_FALSE(FDevices.New(QString("Unknown")));
  EXPECT_EQ(events, "");
}

TEST_F(DeviceList, AHandlerKeepsDevicesByMarkingThemAndTheyAreNotSaved) {
  FDevices.OnBeforeDeviceRemove = [](auto& device) { device.SetInternalStatus(zeldisDeleting); };
  FDevices.Clear();
  EXPECT_EQ(FDevices.Count(), 3);
  EXPECT_EQ(FDevices.Count2(), 0);
  TzelDevices loaded;
  loaded.LoadFromXML(Parse(Saved(FDevices)));
  EXPECT_EQ(loaded.Count(), 0);
  EXPECT_EQ(loaded.CurrentDeviceIndex(), -1);
}

TEST_F(DeviceList, AnEditedCopyIsTakenBackByIdentifier) {
  const TzelCustomDevice* const beta = FDevices.GetDevice(0);
  FDevices.GetDevice(0)->SetPortParamsChanged(true);
  TzelDevices copy;
  copy.Assign(FDevices, zeldaCopyWithReset);
  EXPECT_FALSE(copy.GetDevice(0)->PortParamsChanged());
  copy.GetDevice(0)->SetDeviceName("renamed");
  copy.SetDeviceIntStatus(1, zeldisDeleting);
  copy.New(TzelDeviceType::zeldtFLLaser, kFibreLaserModel)->SetDeviceName("added");
  copy.Sort();

  int batches = 0;
  FDevices.OnEndUpdate = [&](auto&) { ++batches; };
  FDevices.Assign(copy, zeldaUpdate);
  EXPECT_EQ(Names(FDevices), "renamed Alpha added");
  EXPECT_EQ(FDevices.GetDevice(0), beta);
  EXPECT_EQ(FDevices.FindDeviceByModelID(kFibreLaserModel)->GetDeviceModel(), "ORV FL20");
  EXPECT_EQ(batches, 1);
}

TEST_F(DeviceList, SharedDevicesOutliveTheirFirstList) {
  TzelDevices sharing;
  sharing.Assign(FDevices, zeldaStandard);
  FDevices.Clear();
  EXPECT_EQ(sharing.GetCurrentDevice()->DeviceName(), "gamma");
}

TEST_F(DeviceList, LoadingAppendsAndSkipsUnknownClasses) {
  const QByteArray text = Saved(FDevices);
  FDevices.LoadFromXML(Parse(text));
  EXPECT_EQ(FDevices.Count(), 6);
  EXPECT_EQ(FDevices.CurrentDeviceIndex(), 4);
  EXPECT_FALSE(TzelRegisterDevices::RegisterDevice(TzelDirectPrinterDevice::kClass));
  TzelRegisterDevices::UnRegisterDevice(TzelDirectPrinterDevice::kClass);
  FDevices.LoadFromXML(Parse(text));
  EXPECT_EQ(FDevices.Count(), 6);
}

TEST_F(DeviceList, DocumentsDoNotGetWebPasswords) {
  for (const auto& device : FDevices.List())
    device->CreateDevicePortType(TzelDevicePortType::zeldptTCP);
  static_cast<TzelTCPDevicePort*>(FDevices.GetDevice(1)->Port())->SetWebInterfacePassword("secret");
  EXPECT_TRUE(Saved(FDevices).contains("secret"));
  const pugi::xml_node root = Parse("<Root/>");
  FDevices.SaveToDocument(root);
  EXPECT_FALSE(xml::ToText(root).contains("secret"));
  EXPECT_EQ(xml::ToText(root).count("<WebPassword>pelto<"), 2);
}

}  // namespace
}  // namespace orv
