// An installed printer that is open: one of our own spooler, whose driver keeps its settings, or a
// queue of CUPS. For the thread of the user interface.
#pragma once

#include <QByteArray>
#include <QString>
#include <memory>

#include "zelobjectsdb_export.h"

class QWidget;

namespace orv {

class ZELOBJECTSDB_EXPORT TSystemPrinter {
 public:
  // Null when there is no printer of that name. Our own spooler is asked first.
  static std::unique_ptr<TSystemPrinter> Open(const QString& name);
  virtual ~TSystemPrinter() = default;

  // Empty when the driver gives none.
  virtual QByteArray DefaultDevMode() const = 0;
  // What the printer makes of any block, also of an empty one or another driver's.
  virtual QByteArray Merge(const QByteArray& devMode) const = 0;
  // Lets the user edit a block that Merge gave. False, and it stays, when that is cancelled.
  virtual bool Prompt(QWidget* parent, QByteArray& devMode) const = 0;
};

}  // namespace orv
