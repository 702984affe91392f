// Stores the fields of a printer's label. Their contents can refer to each other and call the
// printer's functions in brackets, for example to calculate, to count or to read the clock.
#pragma once

#include <QHash>
#include <QSet>

#include "testing/printer/content.h"

namespace orv::testing {

class PrinterFields {
 public:
  // Sets the field's content, which restarts a counter in it.
  void Set(const QString& name, const QString& content) { FFields[name] = {content, FLabel}; }
  bool Contains(const QString& name) const { return FFields.contains(name); }

  QString ContentOf(const QString& name) const { return FFields.value(name).Content; }

  // Returns the content of the field on the next label. Prompts are answered with their default.
  // Throws std::runtime_error for unknown functions, and for a field that shows itself.
  QString ValueOf(const QString& name) const;

  // Returns whether a field has a counter, so that labels differ although no command changes them.
  bool HasCounter() const;
  void CountLabel() { ++FLabel; }

 private:
  struct Field {
    QString Content;
    int FirstLabel = 0;
  };

  QHash<QString, Field> FFields;
  mutable QSet<QString> FOpenFields;  // those whose values are being determined
  int FLabel = 0;
};

}  // namespace orv::testing
