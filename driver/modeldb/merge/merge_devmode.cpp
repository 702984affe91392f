#include "driver/modeldb/merge/merge_devmode.h"

#include <algorithm>

#include "driver/modeldb/devmode/device_params.h"
#include "driver/modeldb/devmode/driver_devmode.h"
#include "driver/modeldb/devmode/private_part.h"
#include "driver/modeldb/model/printer_model.h"
#include "driver/modeldb/paper/paper_size.h"

namespace thermdrv {
namespace {

using platform::DEVMODEW;

class DevModeMerge {
 public:
  DevModeMerge(DriverDevMode& target, const DEVMODEW& incoming, PrinterModel& model)
      : FTarget(target),
        FIncoming(incoming),
        FModel(model),
        FOwn(IsDriverDevMode(incoming)),
        FBefore(target),
        FCopy(target) {}

  void Run(platform::Handle printer) {
    CopyPublicDevMode(&FIncoming, &FCopy.Public);
    KeepUnmarkedPaper();
    ResolvePaperSize(printer, &FModel, &FCopy);

    if (FOwn) FTarget.Private = FCopy.Private;
    kPrivateSignature.copy(FTarget.Private.Signature, sizeof FTarget.Private.Signature);
    ClearMissingMargins();
    FTarget.Public.dmFields = FCopy.Public.dmFields | 0x46E01;
    TakePaper();
    TakeOrientation();
    TakeCopies();
    TakeFixedFields();
    SetCodes();
    StampDevModeChecksum(FTarget.Public);
  }

 private:
  bool Marked(uint32_t field) const { return FIncoming.dmFields & field; }

  // Restores the paper fields that the incoming DEVMODE does not mark in dmFields: their 0 is no
  // size.
  void KeepUnmarkedPaper() {
    const DEVMODEW& before = FBefore.Public;
    DEVMODEW& copy = FCopy.Public;
    if (!Marked(platform::DM_PAPERSIZE)) copy.dmPaperSize = before.dmPaperSize;
    if (!Marked(platform::DM_PAPERWIDTH)) copy.dmPaperWidth = before.dmPaperWidth;
    if (!Marked(platform::DM_PAPERLENGTH)) copy.dmPaperLength = before.dmPaperLength;
    // When the incoming DEVMODE marks no paper field at all, the old stock or form stays selected.
    constexpr uint32_t kPaperFields =
        platform::DM_PAPERSIZE | platform::DM_PAPERWIDTH | platform::DM_PAPERLENGTH;
    if (!Marked(kPaperFields)) copy.dmFields |= before.dmFields & platform::DM_PAPERSIZE;
  }

  void TakePaper() {
    FTarget.Public.dmPaperSize = FCopy.Public.dmPaperSize;
    std::ranges::copy(FCopy.Public.dmFormName, FTarget.Public.dmFormName);
    for (const int number : {"PageWidth"_param, "PageHeight"_param})
      SetDevModeParam(FTarget, number, GetDevModeParam(FCopy, number));
  }

  void TakeOrientation() {
    const int16_t orientation = FIncoming.dmOrientation;
    DriverDevMode source = FBefore;
    if (Marked(platform::DM_ORIENTATION)) {
      const bool known = orientation == DMORIENT_PORTRAIT || orientation == DMORIENT_LANDSCAPE;
      source.Public.dmOrientation = known ? orientation : int16_t{DMORIENT_LANDSCAPE};
      if (!known) source.Private.Flip180 = 0;
      if (known && FOwn) source.Private.Flip180 = FCopy.Private.Flip180;
    }
    SetDevModeParam(FTarget, "Orientation"_param, GetDevModeParam(source, "Orientation"_param));
  }

  // Above 32767 copies the public field holds only the lower half of the number.
  void TakeCopies() {
    constexpr int kQuantity = "Quantity"_param;
    int32_t copies = GetDevModeParam(FBefore, kQuantity);
    if (Marked(platform::DM_COPIES)) {
      const int32_t most = std::max(FModel.Capabilities["MaxCopies"_param], 1);
      const int32_t whole = GetDevModeParam(FCopy, kQuantity);
      const bool ownCount = FOwn && static_cast<int16_t>(whole) == FIncoming.dmCopies;
      const int32_t wanted = ownCount ? whole : FIncoming.dmCopies;
      if (wanted < 1 || wanted > most || FOwn) copies = std::clamp(wanted, 1, most);
    }
    SetDevModeParam(FTarget, kQuantity, copies);
  }

  void TakeFixedFields() {
    DEVMODEW& common = FTarget.Public;
    for (const int number : {"HDPI"_param, "VDPI"_param}) {
      const bool marked =
          Marked(number == "HDPI"_param ? platform::DM_PRINTQUALITY : platform::DM_YRESOLUTION);
      SetDevModeParam(FTarget, number,
                      marked ? FModel.JobDefaults[number] : GetDevModeParam(FBefore, number));
    }
    if (Marked(platform::DM_COLOR)) common.dmColor = 1;
    if (Marked(platform::DM_DEFAULTSOURCE)) common.dmDefaultSource = 4;
    if (Marked(platform::DM_TTOPTION)) common.dmTTOption = 1;
    if (Marked(platform::DM_BITSPERPEL)) common.dmBitsPerPel = 1;
  }

  // DEVMODEs of older builds, which have fewer parameters, contain no margins.
  void ClearMissingMargins() {
    constexpr int kFirstWithMargins = 90;
    if (!FOwn) return;
    const PrivatePart<const DEVMODEW> incoming(FIncoming);
    if (!incoming.IsWhole() || incoming.ParamCount() >= kFirstWithMargins) return;
    for (int number = "LeftMargin"_param; number <= "BottomMargin"_param; ++number)
      SetDevModeParam(FTarget, number, 0);
  }

  void SetCodes() {
    constexpr int kTwoWay = 12;
    const auto& capabilities = FModel.Capabilities;
    const int32_t switched = GetDevModeParam(FCopy, "Switch1"_param);
    DriverPrivatePart& own = FTarget.Private;
    own.Family = FBefore.Private.Family;
    own.ProtocolCode = FBefore.Private.ProtocolCode;
    if (capabilities["BiDir"_param] == kTwoWay) own.ProtocolCode = switched != 0 ? 2 : kTwoWay;
    if (capabilities["PrinterType"_param] == 990 && capabilities["ConstPar2"_param] == 1 &&
        (switched == 0 || switched == 1))
      own.ProtocolCode = static_cast<uint16_t>(33 + switched);
    if (FOwn)
      if (const int settings = PrivatePart<const DEVMODEW>(FIncoming).DocumentSettings();
          settings >= 0)
        own.DocumentSettings = static_cast<uint16_t>(settings);
  }

  DriverDevMode& FTarget;
  const DEVMODEW& FIncoming;
  PrinterModel& FModel;
  const bool FOwn;
  const DriverDevMode FBefore;
  DriverDevMode FCopy;
};

}  // namespace

void MergeDevMode(DEVMODEW& devMode, const DEVMODEW& incoming, platform::Handle printer,
                  PrinterModel* model) {
  DriverDevMode* const target = AsDriverDevMode(&devMode);
  if (!target || !model) return;
  if (incoming.dmSpecVersion != kSpecVersion || incoming.dmSize != kPublicSize) return;
  DevModeMerge(*target, incoming, *model).Run(printer);
}

}  // namespace thermdrv
