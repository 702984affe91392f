// The device context: all that the driver knows about one printer and the job on it. The graphics
// engine owns it through the entry points and uses it from one thread at a time.
#pragma once

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "driver/modeldb/devmode/device_state.h"
#include "driver/render/spool/spool_writer.h"
#include "driver/render/state/current_element.h"
#include "driver/render/state/element_queue.h"
#include "driver/render/state/font_download.h"
#include "driver/render/state/job_records.h"
#include "driver/render/state/page_graphics.h"
#include "driver/render/state/parsed_slots.h"
#include "driver/render/state/rfid_data.h"
#include "driver/render/state/text_state.h"
#include "driver/render/state/variables.h"

namespace platform {
struct EngineDevice;
struct EnginePalette;
struct SURFOBJ;
}  // namespace platform

namespace thermdrv {

enum class PageStage : int32_t {
  Abandoned = 0,
  Idle = 1,
  OutOfMemory = 2,  // the printer's page must be started anew
  CountingVariables = 3,
  StoringVariables = 4,
  FixedRaster = 5,
  Raster = 6,
  FixedElements = 7,  // on overlay pages, the elements of the overlay
  Elements = 8,
  CountingRecallVariables = 9,
  StoringRecallVariables = 10,
  RecallElements = 11,
};

enum class PortKind { Other, Lpt, Com, Usb, Lan };

// Settings in tenths of a millimetre, as they were before their conversion to dots.
struct OriginalLengths {
  int32_t PrintableHeight = 0;
  int32_t PrintableWidth = 0;
  int32_t GapLen = 0;
  int32_t GapOffset = 0;
  int32_t PeelOff = 0;
  int32_t YOffset = 0;
  int32_t XOffset = 0;
  int32_t PaperOut = 0;
};

// A parameter and its new value. The value is copied, because references to fields of packed
// records are not allowed.
struct ParamValue {
  template <typename Value>
  ParamValue(int number, Value value) : Number(number), To(static_cast<int32_t>(value)) {}

  int Number;
  int32_t To;
};

struct DriverPdev : DeviceState, CurrentElement {
  // A context always has a model.
  DriverPdev(std::unique_ptr<PrinterModel> model, SpoolWriter::Sink sink);
  DriverPdev(const DriverPdev&) = delete;
  DriverPdev& operator=(const DriverPdev&) = delete;

  // Like GetDeviceParam and SetDeviceParam, but faster if the number is a constant.
  int32_t Param(int number);
  void SetParam(int number, int32_t value);
  void SetParams(std::initializer_list<ParamValue> values) {
    for (const auto& [number, value] : values) SetParam(number, value);
  }

  // Copies the text that templates read as "Data".
  void SetPageData(std::string_view data);

  // The model's family: see driver/modeldb/parameters/families.h.
  int32_t Family() const { return Model->Capabilities["AdvancedDlg"_param]; }
  // A second division of the models, independent of the family. It determines how a printer expects
  // positions, graphics and barcode data. All shipped models have 850.
  int32_t PrinterType() const { return Model->Capabilities["PrinterType"_param]; }

  // ---- The graphics engine

  static constexpr uint32_t kSignature = 0x4444504E;  // "NPDD"
  uint32_t Signature = kSignature;
  platform::EngineDevice* Hdev = nullptr;
  platform::EnginePalette* Palette = nullptr;
  platform::SURFOBJ* BandSurface = nullptr;

  // ---- The printer

  platform::Handle Printer = nullptr;
  PortKind Port = PortKind::Other;
  bool PrinterIsBidi = false;  // whether a language monitor reads the jobs
  OriginalLengths Org;
  ParsedSlots Templates;

  // ---- The job

  SpoolWriter Writer;
  std::string DocNameAnsi;  // at most 31 characters
  bool JobStarted = false;
  bool ContinuedAcrossReset = false;
  bool RawDataSent = false;
  struct {
    bool IsHeld = false;
    std::string WithCut, WithoutCut;
  } PageEnd;  // held back in jobs that are cut behind their last label

  // ---- The page

  PageStage PageState = PageStage::Idle;
  bool PageStarted = false;
  bool BandPending = false;    // the page was restarted because the printer ran out of memory
  bool OverlayStored = false;  // the printer holds the job's overlay
  uint16_t PageChecksum = 0;
  Rect BandRect;
  int32_t LastFieldExtent = 0;  // the edge of the last object in feed direction
  CommandQueue ElementQueue;

  // ---- Graphics

  PageGraphicTable PageGraphics;
  int32_t GraphicCount = 0;
  std::vector<StoredCell> StoredCells;

  // ---- Texts and barcodes

  int32_t TextObjectCount = 0;
  int32_t BarcodeObjectCount = 0;
  TextKey LastTextKey;
  FieldDataCapture FieldData;
  std::vector<BarcodeTextRun> BarcodeTextRuns;
  int32_t CurrentBarcodeType = 0;  // type of the last linear barcode
  // The ID of the last Aztec symbol, or the postal code of the last MaxiCode. The parameters only
  // contain them as numbers, without letters and leading zeros.
  std::string AztecId;

  // ---- Records and variables that a label program has sent

  JobInfoRecord JobInfo{};
  RecallInfoRecord RecallInfo{};
  MonitorJobInfo MonitorJobRecord{};
  MonitorCountInfo MonitorCountRecord{};
  struct {
    int16_t RecordLength, SendStart, SendEnd;
  } OverlayControl{};
  VariableList Variables;
  int32_t RecallElementCount = 0;
  FontDownload Download;

  // ---- RFID

  RfidTagRecord RfidJobRecord{};
  RfidData Rfid;
  RfidReads TagReads;
  int16_t FieldFlags = 0;  // RFID fields in text elements, which must be read from the tag

 private:
  std::string FPageData;
};

// Marks all parameters of the element as not set, and clears its data.
void ResetObjectParams(DriverPdev& pdev);

// The model's font with this number, counted from 1, or null.
const DeviceFont* GetModelFont(const DeviceState& device, int32_t number);

// Returns the number of the model's first font with this face name, or 0 if there is none. Letter
// case is ignored.
int32_t FindModelFontByName(const DeviceState& device, std::string_view name);

inline int32_t DriverPdev::Param(int number) {
  if (kObjectParams.Holds(number)) return ObjectParams[number - kObjectParams.First];
  if (kObjectCapabilities.Holds(number)) return Model->ObjectCapabilities[number];
  const bool dependsOnJob =
      number == "Download"_param || number == "InvertGr"_param || number == "RotateOrient"_param;
  if (kCapabilities.Holds(number) && !dependsOnJob) return Model->Capabilities[number];
  return GetDeviceParam(*this, number);
}

inline void DriverPdev::SetParam(int number, int32_t value) {
  if (kObjectParams.Holds(number))
    ObjectParams[number - kObjectParams.First] = value;
  else
    SetDeviceParam(*this, number, value);
}

}  // namespace thermdrv
