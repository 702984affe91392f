#include "common/files/host_path.h"
#include "common/files/ini_file.h"
#include "host/testing/host_fixture.h"
#include "model/devices/list/devices.h"
#include "model/devices/printer/cgi_configuration.h"
#include "model/devices/printer/direct_printer.h"
#include "model/document/variables/variable.h"
#include "model/document/variables/variable_registry.h"
#include "model/objects/text/text.h"
#include "packages/framework/documents/document.h"
#include "plugins/tools/job_variables/variables_plugin.h"

namespace orv::testing {
namespace {

class JobVariablesTest : public HostTest {
 protected:
  void StartWithAll() {
    TzelIniFile settings(Plugin.GetPluginCommonIniFileName());
    settings.WriteBool("General", "AllowPrinterAndDriverVariables", true);
    settings.WriteInteger("General", "LocaleID", 1031);
    settings.UpdateFile();
    Start();
  }

  void Expect(std::initializer_list<std::pair<const char*, QString>> values) {
    for (const auto& [name, value] : values) {
      const auto variable =
          TzelVariableFactory::CreateVariable(TzelRegisterVariables::FindVariable(name));
      ASSERT_TRUE(variable) << name;
      EXPECT_EQ(variable->VariableItem()->GetResult().toStdString(), value.toStdString()) << name;
    }
  }

  TzelVariables& Plugin = Add<TzelVariables>();
};

TEST_F(JobVariablesTest, ThoseOfThePrinterNeedASettingAndAllLeaveWithThePlugin) {
  Start();
  EXPECT_EQ(TzelRegisterVariables::GetVariableList().size(), 14);
  EXPECT_FALSE(TzelRegisterVariables::FindVariable("OptionName"));
  Create();
  EXPECT_FALSE(TzelRegisterVariables::PluginExists());
}

TEST_F(JobVariablesTest, TheyTellOfTheActiveLabelAndForgetAClosedOne) {
  StartWithAll();
  TzelDocument& document = Documents().NewDocument();
  ASSERT_TRUE(document.SaveAs(FromHostPath(Root / "a.zel")));
  TzelDevices& devices = document.ObjectsDB().Devices();
  auto* const printer =
      static_cast<TzelDirectPrinterDevice*>(devices.New(TzelDeviceType::zeldtDirectPrinter, 104));
  devices.SetCurrentDevice(printer);
  printer->SetDeviceName("Dock");
  printer->SetTemperature(3);
  printer->SetOffsetY(1.5);
  auto* const configured =
      static_cast<TzelDirectPrinterDevice*>(Devices().New(TzelDeviceType::zeldtDirectPrinter));
  configured->SetDeviceName("Dock");
  configured->GetDeviceStatus()->SetFirmVersion(5.3);

  Expect({{"DriverHeadTemp", "3"},
          {"DriverOffsetY", QLocale::system().toString(1.5)},
          {"DeviceName", "Dock"},
          {"DeviceFirmware", "5.30"},
          {"LabelFilename", "a.zel"},
          {"LabelPath", FromHostPath(Root.Path()) + '/'},
          {"LocalizedCountry", "Deutschland"},
          {"LocalizedAbbrevCountry", "DEU"},
          {"EnglishCountry", "Germany"}});

  Documents().CloseQuery(document);
  Expect({{"DriverHeadTemp", "0"},
          {"DeviceOffsetX", "0"},
          {"DeviceFirmware", ""},
          {"OptionName", ""},
          {"LabelPath", ""},
          {"PrintCopies", "1"}});
}

TEST_F(JobVariablesTest, ALabelThatIsOpenedTellsOfItself) {
  Start();
  TzelDocument& first = Documents().NewDocument();
  TzelObjectsDB& label = first.ObjectsDB();
  auto& text = dynamic_cast<TzelText&>(*label.AddObject(TzelLayoutObject::zelText));
  text.SetName("Shown");
  text.GetDataLink()->SetVariable(
      label.AddVariable(TzelRegisterVariables::FindVariable("LabelFilename")));
  const QString copy = FromHostPath(Root / "b.zel");
  ASSERT_TRUE(first.SaveAs(FromHostPath(Root / "a.zel")));
  ASSERT_TRUE(QFile::copy(first.GetFilename(), copy));
  TzelDocument* const second = Documents().LoadDocument(copy);
  ASSERT_TRUE(second);
  EXPECT_EQ(second->ObjectsDB().ShapeByName("Shown")->GetText(), "b.zel");
  EXPECT_FALSE(second->IsModified());
}

TEST_F(JobVariablesTest, ThePrintersOwnSettingsAreReadAsItsBoardNamesThem) {
  StartWithAll();
  TzelDevices& devices = Documents().NewDocument().ObjectsDB().Devices();
  const auto choose = [&](int model, const TAdditionnalParamsList& configuration) {
    auto* const printer = static_cast<TzelDirectPrinterDevice*>(
        devices.New(TzelDeviceType::zeldtDirectPrinter, model));
    devices.SetCurrentDevice(printer);
    pugi::xml_document stored;
    stored.append_child("CGIConfig").text() = configuration.SaveToStream().toBase64().constData();
    printer->GetDeviceStatus()->GetCGIConfig()->LoadFromXML(stored);
  };
  constexpr int kWithBoard0 = 302, kWithBoard9 = 101;

  choose(kWithBoard0, {.Lines = {{"21=125"}, {"31=45"}}});
  Expect({{"DeviceOffsetX", QLocale::system().toString(12.5)}, {"DeviceHeadTemp", "45"}});
  choose(kWithBoard9, {.Lines = {{R"({"submenu": [{"id": "ID_PRINT_POSITION_Y",
                                      "editor": {"type": "spinner", "value": 3}}]})"}}});
  Expect({{"DeviceOffsetY", "3"}, {"DeviceHeadTemp", "0"}});
}

}  // namespace
}  // namespace orv::testing
