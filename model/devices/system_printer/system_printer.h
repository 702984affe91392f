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

  // The driver's default settings; empty when it gives none.
  virtual QByteArray DefaultDevMode() const = 0;
  // Makes settings that this printer accepts from any block, also from an empty one or another
  // driver's.
  virtual QByteArray Merge(const QByteArray& devMode) const = 0;
  // Shows a dialog in which the user edits a block that Merge returned. Returns false, and leaves
  // the block as it is, when the user cancels.
  virtual bool Prompt(QWidget* parent, QByteArray& devMode) const = 0;
};

}  // namespace orv
