// Files beside the driver may have been edited by hand, truncated or created by somebody else.
#include <gtest/gtest.h>

#include <chrono>
#include <fstream>
#include <random>

#include "base/fixed_text.h"
#include "base/root_folder.h"
#include "driver/modeldb/devmode/device_state.h"
#include "driver/modeldb/fonts/font_metrics.h"
#include "driver/modeldb/paper/box_units.h"
#include "driver/modeldb/paper/paper_size.h"
#include "driver/modeldb/tests/installed_printer.h"

namespace thermdrv {
namespace {

class HostileFiles : public testing::Test {
 protected:
  unsigned Random(size_t below) { return static_cast<unsigned>(FRandom() % below); }

  std::string Damage(std::string text) {
    static const char* const kPieces[] = {"=",
                                          "\n",
                                          "[",
                                          "]",
                                          "\"",
                                          "\\",
                                          ",",
                                          "..",
                                          "-2147483648",
                                          "99999999999",
                                          "\r\n[PAPER1]\n",
                                          "Num",
                                          "\\x"};
    for (unsigned i = Random(6); i > 0; --i) {
      const size_t at = Random(text.size() + 1);
      switch (Random(5)) {
        case 0:
          text.insert(at, kPieces[Random(std::size(kPieces))]);
          break;
        case 1:
          text.erase(at, Random(40));
          break;
        case 2:
          text.insert(at, text.substr(Random(text.size() + 1), Random(300)));
          break;
        case 3:
          text.resize(at);
          break;
        case 4:
          text.insert(at, std::string(Random(2000), static_cast<char>(Random(256))));
          break;
      }
    }
    return text;
  }

  void Write(const char* name, const std::string& text) {
    std::ofstream(base::RootFolder() / name, std::ios::binary) << Damage(text);
  }

  std::mt19937 FRandom{20240608};
  InstalledPrinter FPrinter{"SPECIAL"};
};

constexpr char kDataFile[] =
    "[FileInfo]\nName=Special\nBase=ORVT104L300\n[ConstParams]\nHBoxRes=100\nHOffsetIncrement=25\n"
    "HOffsetDelta=-1\nHPixPerBox=2\nMaxWidth=1040\nNumFonts=5000\nSpeedUnit=mm\n[Defaults]\nHDPI="
    "300\nDarkness=3\n"
    "[VeskInfo]\nBarEnabled=4\n[MemoryCards]\nMCSlot1=\"Card\",512,4,a,b\n[Escapes]\nText=x\n"
    "[Barcodes]\nQR=0\n[Fonts]\nSwiss 721=Plain\n[About]\nLogo=a.bmp\nText1=1,2,three\nVersion=1\n";
constexpr char kPaperFile[] =
    "[PAPER0]\nName=A\nID=1\nWidth=500\nHeight=300\n[PAPER1]\nName=B\nID=2\nFlags=3\n";
constexpr char kBarcodeFile[] =
    "[BARFONT0]\nID=6\nName=Bars\nExpansion=3\nHeight=100\nFlags=4\n"
    "[BARFONT1]\nID=24\nName=Matrix\nKind=3\nHeight=5\nWidth=8\n";
constexpr char kCommandFile[] =
    "[COMMAND_FONT0]\nName=Raw\nPrefixType=2\nPrefix=\\1B\\41x\nSuffixType=1\nSuffix=y\n";
constexpr char kCardFile[] =
    "[CARD]\nCardSize=512\n[FORMAT1]\nId=1200\nName=D\nCodes=48.57\n"
    "[GRAPHIC0]\nDownloaded=1\nDownloadID=3\nName=Logo\nWidth=80\nHeight=40\n"
    "[FONT0]\nDownloaded=0\n";

TEST_F(HostileFiles, LoadOrAreRefused) {
  const char* const seconds = std::getenv("MODELDB_FUZZ_SECONDS");
  const auto end =
      std::chrono::steady_clock::now() + std::chrono::seconds(seconds ? atoi(seconds) : 0);
  DeviceState device;
  for (int round = 0; round < 100 || std::chrono::steady_clock::now() < end; ++round) {
    Write("SPECIAL.DAT", kDataFile);
    Write("SPECIAL.BAR", kBarcodeFile);
    Write("SPECIAL.CMF", kCommandFile);
    Write("Card.MMF", kCardFile);
    if (round % 50 == 0) {  // the paper file is read once, and writing settings takes its time
      Write("SPECIAL.PPR", kPaperFile);
      platform::DeletePrinterKeyW(FPrinter.Handle(), u"PrinterDriverData\\Papers");
    }

    InitDefaultDevMode(device.DevMode, u"", nullptr);
    base::SetText(device.DevMode.Private.CardImages[0], "Card");
    device.Model = BuildDeviceFontTable(FPrinter.LoadModel(&device.DevMode));
    if (!device.Model) continue;
    ASSERT_EQ(GetDeviceParam(device, "NumFonts"_param),
              static_cast<int>(device.Model->Fonts.size()));
    InitDefaultDevMode(device.DevMode, u"", device.Model.get());
    ResolvePaperSize(FPrinter.Handle(), device.Model.get(), &device.DevMode);
    DotsToBox(device, 299, true);
  }
}

}  // namespace
}  // namespace thermdrv
