// The fields of the label that a printer holds. Their contents refer to each other and call the
// printer's functions in brackets: it calculates, counts and reads its clock.
#pragma once

#include <QHash>

#include "testing/printer/content.h"

namespace orv::testing {

class PrinterFields {
 public:
  // Sets the field's content. A counter in it begins anew.
  void Set(const QString& name, const QString& content) { FFields[name] = {content, FLabel}; }
  bool Contains(const QString& name) const { return FFields.contains(name); }

  QString ContentOf(const QString& name) const { return FFields.value(name).Content; }

  // What a field shows on the label that is printed next, with a prompt's preset as its answer.
  // Throws std::runtime_error for a function that this printer does not know.
  QString ValueOf(const QString& name) const;

  // Whether a field counts, so that labels differ although no command changes them.
  bool HasCounter() const;
  void CountLabel() { ++FLabel; }

 private:
  struct Field {
    QString Content;
    int FirstLabel = 0;
  };

  QHash<QString, Field> FFields;
  int FLabel = 0;
};

}  // namespace orv::testing
