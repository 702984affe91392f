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

  // Reads the spooler's list. The status of a printer is queried when the printer is new or its
  // queue has become empty. The query is repeated until the printer is ready, because somebody may
  // be loading paper.
  void Refresh();

 private:
  void Add();
  void Delete();
  void AskStatus(const TPrinterEntry& printer);
  void SendFile();
  // Returns null when no printer is selected.
  const TPrinterEntry* SelectedPrinter() const;
  QString StateOf(const TPrinterEntry& printer) const;

  struct TAnswer {
    int32_t Status = 0;
    QDeadlineTimer Outdated;
  };
  std::vector<TPrinterEntry> FPrinters;
  QHash<QString, TAnswer> FAnswers;  // the last status of each printer; key: name
  QSet<QString> FBeingAsked;
};

}  // namespace orv::printers
