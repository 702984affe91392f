// Tests saving, loading and copying a list with every class of device, port and option.
#include <QRegularExpression>

#include "model/devices/device/option_registry.h"
#include "model/devices/ports/port_registry.h"
#include "model/devices/testing/devices_fixture.h"

namespace orv {
namespace {

class Storing : public DevicesFixture {
 protected:
  Storing() {
    for (int type = 0; const auto* const portClass = PortClassOf(TzelDevicePortType(type));
         ++type) {
      TzelRegisterPortTypes::RegisterPortType(*portClass);
      FDevices.New(TzelDeviceType(type % 4))->CreateDevicePortType(QString(portClass->Name));
    }
    TzelDeviceOptions& options = FDevices.GetDevice(1)->Options();
    for (const char* const name :
         {"TearOff", "PeelOff", "Applicator", "BeltApplicator", "Cutter", "Perforator", "Verifier",
          "RibbonSaver", "Rewinder", "PauseAdapter", "Miscellanous", "DispensingModule",
          "LabelMarker", "KelmM", "KelmBasic", "Kelm1", "Kelm2"})
      options.Add(
          TzelRegisterDevicesOptions::FindOption(QString("TzelOption") + name)->Create(&options));
    FDevices.SetCurrentDeviceIndex(2);
    CloseCatalogues();
  }

  // Gives each setting a value that is not its default. 0 and 1 fit every type.
  static void ChangeAll(pugi::xml_node node) {
    static const QStringList kLeftAlone{"CurrentDevice", "SaveDeviceSettings", "DeviceOptions"};
    for (const pugi::xml_node child : node.children()) {
      if (child.first_child().type() == pugi::node_element)
        ChangeAll(child);
      else if (!kLeftAlone.contains(child.name()))
        child.text() = child.name() == std::string("DevMode")   ? "AAEC"
                       : child.text().get() == std::string("1") ? "0"
                                                                : "1";
    }
  }

  // Removes the identifiers, because copied ports and options get new ones.
  static QString Comparable(const QByteArray& text) {
    return QString(text).remove(QRegularExpression(R"( ID="\d+")"));
  }
};

TEST_F(Storing, EverySettingSurvivesLoadingAndCopyingWithoutACatalogue) {
  const pugi::xml_node root = Parse(Saved(FDevices));
  ChangeAll(root);
  const QByteArray changed = xml::ToText(root);
  ASSERT_EQ(changed.count("<PortType "), 9);
  ASSERT_EQ(changed.count("<DeviceOption "), 17);

  TzelDevices loaded, copy;
  loaded.LoadFromXML(root);
  EXPECT_EQ(Comparable(Saved(loaded)), Comparable(changed));
  EXPECT_EQ(loaded.CurrentDeviceIndex(), 2);

  // A copy lacks the last media, the name of a laser's port and, except for printers, the two-way
  // flag.
  const QRegularExpression notCopied(
      R"(<(Printed\w+|Bidir)>\d</\1>|<PortName>1</PortName>(?=<Net|<Serial)|<PortName/>)");
  copy.Assign(loaded, TzelDeviceAssignOp::zeldaCopy);
  EXPECT_EQ(Comparable(Saved(copy)).remove(notCopied), Comparable(changed).remove(notCopied));
}

TEST_F(Storing, APrinterHasThisForm) {
  TzelDirectPrinterDevice printer;
  printer.SetDeviceName("Hall <1>");
  printer.LastPrintedMedia() = {-1, 2.5, -1};
  printer.CreateDevicePortType(TzelDevicePortType::zeldptTCP);
  printer.Options().Add(TzelRegisterDevicesOptions::FindOption(TzelDeviceOptionFamily::zeloCutter)
                            ->Create(&printer.Options()));
  EXPECT_EQ(
      Comparable(Saved(printer)),
      R"(<Root DeviceName="Hall &lt;1>" Description=""><ModelID>0</ModelID><Enabled>1</Enabled>)"
      "<AllowComments>1</AllowComments><Bidir>1</Bidir><PrintedH>2.5</PrintedH><Sensor>0</Sensor>"
      "<SaveDeviceSettings>0</SaveDeviceSettings><ForceTransparentDrawing>0</"
      "ForceTransparentDrawing>"
      R"(<DisplayRefresh>0</DisplayRefresh><PortType Class="TzelTCPDevicePort">)"
      "<PortName>TCP_Port</PortName><IPAddr/><IPPort>9100</IPPort><HostName/><Prot>TCP</Prot>"
      "<WebLogin>pelto</WebLogin><WebPassword>pelto</WebPassword></PortType><DeviceOptions>"
      R"(<DeviceOption Class="TzelOptionCutter"><OptionID>0</OptionID><Enabled>1</Enabled>)"
      "<Amount>0</Amount><Disp1>0</Disp1><Disp2>0</Disp2><CutBeforeJob>0</CutBeforeJob>"
      "<CutBeforeJobOffset>0</CutBeforeJobOffset></DeviceOption></DeviceOptions>"
      "<BackFeed>0</BackFeed><BackfeedSpeed>0</BackfeedSpeed><TopSameAsBottom>0</TopSameAsBottom>"
      "<DiscardLabelPosition>0</DiscardLabelPosition><HeadsOffsetX>0</HeadsOffsetX>"
      "<HeadsOffsetY>0</HeadsOffsetY><IgnorePaperEnd>0</IgnorePaperEnd><Mirrored>0</Mirrored>"
      "<Negative>0</Negative><OffsetX>0</OffsetX><OffsetY>0</OffsetY><RibbonSaver>0</RibbonSaver>"
      "<Rotated180>0</Rotated180><SetDateTime>1</SetDateTime><SingleBuffer>0</SingleBuffer>"
      "<SlashedZero>0</SlashedZero><Speed>0</Speed><Standalone>0</Standalone><PrintMode>0</"
      "PrintMode>"
      "<Temperature>0</Temperature><UniqueLabel>0</UniqueLabel><PrintOutRot>0</PrintOutRot>"
      "<ImgColor>1</ImgColor><PictFormat>0</PictFormat><GraphBright>0</GraphBright></Root>");
}

}  // namespace
}  // namespace orv
