// The interface of an object for the export to the printer language.
#pragma once

#include <QString>

#include "zelobjectsdb_export.h"

namespace orv {

class ZELOBJECTSDB_EXPORT IzelQuillanWidget {
 public:
  // An invisible object is not printed, and is greyed out on the screen.
  virtual bool GetInvisible() const = 0;
  virtual void SetInvisible(bool value) = 0;
  // Whether the object itself appears on paper.
  virtual bool IsPrinted() const { return !GetInvisible(); }
  // The object's name in the printer's language.
  virtual const QString& GetQuillanName() const = 0;
  // Throws EzelUniqueName.
  virtual void SetQuillanName(const QString& value) = 0;

 protected:
  ~IzelQuillanWidget() = default;
};

}  // namespace orv
