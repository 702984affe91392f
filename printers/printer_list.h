// The installed printers with their state.
#pragma once

#include <QDeadlineTimer>
#include <QHash>
#include <QSet>

#include "printers/list_panel.h"
#include "printers/spooler_client.h"

namespace orv::printers {

class TPrinterList : public TListPanel {
 public:
  explicit TPrinterList(QWidget* parent);

  // Reads the spooler's list. A printer is asked for its status when it is new or its queue has
  // emptied, and again until it is ready, since somebody may be putting paper in.
  void Refresh();

 private:
  void Add();
  void Delete();
  void AskStatus(const TPrinterEntry& printer);
  void SendFile();
  // Null when no printer is selected.
  const TPrinterEntry* SelectedPrinter() const;
  QString StateOf(const TPrinterEntry& printer) const;

  struct TAnswer {
    int32_t Status = 0;
    QDeadlineTimer Outdated;
  };
  std::vector<TPrinterEntry> FPrinters;
  QHash<QString, TAnswer> FAnswers;  // the last status of each printer, by its name
  QSet<QString> FBeingAsked;
};

}  // namespace orv::printers
