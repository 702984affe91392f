// A job that a driver passes to a spooler. The document, devices and counters to which it points
// may be destroyed after the driver has returned.
#pragma once

#include <QPointer>
#include <memory>
#include <vector>

#include "packages/framework/printing/print_qty.h"
#include "packages/framework/printing/progress.h"
#include "zelcorepluginframework_export.h"

namespace orv {

class TZWDeShapeBase;
class TzelCustomDevice;
class TzelDocument;

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelDriverStream : public QObject {
  Q_OBJECT

 public:
  TzelDriverStream();

  // The job's identifier of letters and digits, different for each job.
  const QString& JobID() const { return FJobID; }
  bool IsCancelled() const { return Progress && Progress->GetCancelled(); }

  TzelDocument* Document = nullptr;
  TzelCustomDevice* Device = nullptr;  // the document's current device
  QPointer<QObject> Plugin;            // the driver
  QString Name;
  int Quantity = 0;
  int Copies = 1;
  int CurrentLabel = 0;  // how many labels have been translated

  bool ShowProgress = false;
  QPointer<QObject> ProgressWindow;
  // The progress window, which the host makes when the job starts, and closes when the stream is
  // ready.
  std::unique_ptr<IZelPrintProgress> Progress;

 private:
  QString FJobID;
};

// The stream of a job that is painted on an installed printer. It only carries the progress.
class ZELCOREPLUGINFRAMEWORK_EXPORT TzelGDIDriverStream : public TzelDriverStream {
  Q_OBJECT
};

// The job of a directly driven printer, in the printer language.
class ZELCOREPLUGINFRAMEWORK_EXPORT TzelQuillanDriverStream : public TzelDriverStream {
  Q_OBJECT

 public:
  // The part of the job for one label or record.
  struct TItem {
    QByteArray Erase;
    QByteArray Fonts;
    QByteArray Images;
    QByteArray Commands;
    TZWDeShapeBase* WinfObject = nullptr;  // counter whose value the printer reports
    int ErrorCode = 0;
  };

  TItem& Add() { return Items.emplace_back(); }

  std::vector<TItem> Items;
  TzelCustomDevice* CommDevice = nullptr;  // the host's device, to which the job goes
  QString BeforeJobFile;
  QString AfterJobFile;
  TzelOutputMode OutputMode = TzelOutputMode::Print;
  int Columns = 1;
  bool Preview = false;
  bool InfinitePrint = false;
  bool AskQuantity = false;
  bool AbortRunningJob = false;
  bool CheckForLabelSizeChange = false;
};

}  // namespace orv
