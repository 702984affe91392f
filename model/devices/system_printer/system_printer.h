// An open connection to an installed printer. This is either a printer of our own spooler, whose
// driver stores its settings, or a queue of CUPS. It must be used in the user interface's thread.
#pragma once

#include <QByteArray>
#include <QString>
#include <memory>

#include "zelobjectsdb_export.h"

class QWidget;

namespace orv {

class ZELOBJECTSDB_EXPORT TSystemPrinter {
 public:
  // Returns null if there is no printer with this name. If both our own spooler and CUPS have one,
  // the one of our spooler is used.
  static std::unique_ptr<TSystemPrinter> Open(const QString& name);
  virtual ~TSystemPrinter() = default;

  // Returns the driver's default settings. The result is empty if there are none.
  virtual QByteArray DefaultDevMode() const = 0;
  // Converts any settings to ones that this printer accepts. `devMode` can be empty or come from
  // another driver.
  virtual QByteArray Merge(const QByteArray& devMode) const = 0;
  // Shows a dialog for editing settings that Merge has returned. If the user cancels, returns false
  // and does not change them.
  virtual bool Prompt(QWidget* parent, QByteArray& devMode) const = 0;
  // Makes the driver accept settings that were put together from several of its own. Returns false
  // if it cannot print with them.
  virtual bool Approve(QByteArray& devMode) const = 0;
};

}  // namespace orv
