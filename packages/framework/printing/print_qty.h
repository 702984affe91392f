// A print request: the quantities, the records and the destination. The host and its dialogs fill
// it, and a driver reads it and stores the results in it.
#pragma once

#include <QPointer>
#include <QStringList>
#include <vector>

#include "model/devices/basics/device_types.h"
#include "model/document/settings/layout_kinds.h"

namespace orv {

struct TzelRecordQty {
  int RecordIndex = 0;  // from 0
  int Quantity = 0;

  bool operator==(const TzelRecordQty&) const = default;
};
using TzelRecordQtyList = std::vector<TzelRecordQty>;

enum class TzelOutputMode : uint8_t { Print, StoreInPrinter, CardFolder, File, Database };

struct TzelPrintQty {
  void Assign(const TzelPrintQty& source) { *this = source; }
  void Clear() { *this = {}; }

  // Returns whether the label is stored with its fonts and pictures, to be printed later.
  bool IsStored() const {
    using enum TzelOutputMode;
    return OutputMode == StoreInPrinter || OutputMode == CardFolder || OutputMode == Database;
  }

  // The number of labels.
  int32_t Quantity = 1;  // for each record; the export of a database print puts the total here
  int32_t Copies = 1;    // of each label
  bool Preview = false;  // only to be shown
  bool NoPrint = false;
  bool AskQuantity = false;  // on the printer's panel
  bool RepeatLabel = false;  // the job is repeated after it has ended
  bool InfinitePrint = false;
  bool PromptBeforeStart = false;
  int32_t PromptFrequency = 0;  // labels between two calls of the prompts callback; 0 for none

  // Whether the records of the label's database are printed, and which ones.
  bool PrintDatabase = false;
  TzelRecordQtyList RecordQtyList;
  bool UseRecordQtyList = false;  // the user has selected single records
  int32_t RecordFrom = 0;         // from 1; only used together with RecordTo
  int32_t RecordTo = 0;
  QString QtyFieldName;  // field with the quantity of each record
  QString Filter;

  // The destination of the job.
  TzelOutputMode OutputMode = TzelOutputMode::Print;
  QString OutputFolder;
  QString OutputFileName;  // name of the label at the destination
  TzelDeviceMemory MemoryDevice = TzelDeviceMemory::zelmNoCard;
  TzelFileEncoding FileEncoding = TzelFileEncoding::zelencdDefault;
  bool FormatCard = false;
  bool GenerateReplaceTemplate = false;
  bool RepeatLastFileContent = false;

  // The contents of the job.
  QString DocumentFileName;
  QString BeforeJobFile;
  QString AfterJobFile;
  bool AbortRunningJob = false;
  // Fonts and pictures are always sent, even if the printer already has them.
  bool DontCheckExistingData = false;
  bool ForceFontDownload = false;
  bool LayoutNameInPictureChecksum = false;
  bool CheckForLabelSizeChange = false;
  bool ExpertMode = false;
  QPointer<QObject> ProgressWindow;  // gets the job's messages

  // The members from here on are for installed printers.
  int32_t Rotation = 0;
  bool DisplayUpdate = false;
  bool ForceTransparentPrinting = false;

  // The Override members replace the layout's sizes, in millimetres, unless OverrideWidth is 0.
  int32_t OverrideColumns = 0;
  double OverrideHeight = 0;
  double OverridePageHeight = 0;
  double OverridePageWidth = 0;
  double OverrideWidth = 0;

  // The members from here on are written by the driver and the export.
  int32_t Columns = 0;
  int32_t RecordQuantity = 0;  // of the current record
  bool MultiRecord = false;    // the job has several elements, so a progress window is shown
  QString JobText;
  QStringList Messages;  // warnings for the user
  QString ErrorMessage;
};

}  // namespace orv
