// Converts a label document to a job in the printer language, with one element for each record or
// label. It does not communicate with printers. It must be used in the user interface's thread.
#pragma once

#include <deque>
#include <functional>

#include "export/run/job_element.h"
#include "quillanexport_export.h"

namespace orv {

class TzelCustomDevice;
class TzelDocument;
class TzelDriverStream;
struct TzelPrintQty;

// The results of PrintDocument.
inline constexpr int kExportDone = 0;  // also if there is no current device
inline constexpr int kExportWrongDevice = -1;
inline constexpr int kExportAborted = -2;

class QUILLANEXPORT_EXPORT TQuillanExport {
 public:
  // A callback that sets `callbackResult` to false stops the translation.
  using TQuillanExportCallbackProc = std::function<void(bool& callbackResult)>;

  TQuillanExport();

  // Adds the elements of a job for the document's current device, and writes totals and warnings
  // into the request. The stream, which receives the progress, may be null. So may `commDevice`,
  // the host's device, which knows what the printer holds. Errors of the database, of a counter's
  // file and of writing pictures to a card pass as exceptions.
  int PrintDocument(TzelDriverStream* driverStream, TzelDocument& document, TzelPrintQty& qty,
                    TzelCustomDevice* commDevice);
  bool CallbackAbort() const { return FCallbackAbort; }

  int Count() const { return static_cast<int>(FStreamsList.size()); }
  void Clear() { FStreamsList.clear(); }

  // The following functions return the parts of an element, in the order in which the printer needs
  // them. All throw std::out_of_range. The bytes to send from a stream are in its Memory().
  const QString& GetPictureCacheDelete(int index) const { return At(index).PictureDelete.Text(); }
  QString GetImageDelete(int index) const { return index == 0 ? FImageDelete : QString(); }
  QString GetFontDelete(int index) const { return index == 0 ? FFontDelete : QString(); }
  const TQLBinStream& GetFontStream(int index) const { return At(index).FontsStream; }
  const TQLBinStream& GetImageStream(int index) const { return At(index).ImageStream; }
  const QString& GetAdditionnalLayoutInfo(int index) const {
    return At(index).AdditionnalLayoutInfo;
  }
  const QString& GetQuillanText(int index) const { return At(index).QuillanStream.Text(); }
  TZWDeShapeBase* GetWinfObject(int index) const { return At(index).WinfObject; }

  // Whether all pictures of a label are sent as a single one.
  bool MergeGraphics = false;
  // Whether a job begins with a reset of the printer.
  bool GenerateReset = false;
  // The version that a comment in the job names.
  QString DriverVersion;
  // Called after every PromptFrequency labels of the request.
  TQuillanExportCallbackProc QuillanExportCallBack;

 private:
  const TQuillanExportListElem& At(int index) const {
    return FStreamsList.at(static_cast<size_t>(index));
  }

  std::deque<TQuillanExportListElem> FStreamsList;
  QString FImageDelete;
  QString FFontDelete;
  bool FCallbackAbort = false;
};

}  // namespace orv
