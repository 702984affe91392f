// A list of names with values of any type. A name can occur several times, in which case the first
// one is found. Letter case does not matter.
#pragma once

#include <QString>
#include <QVariant>
#include <vector>

#include "zelcommon_export.h"

namespace orv {

struct TzelStrVarEntry {
  QString Key;
  QVariant Value;
};

class ZELCOMMON_EXPORT TStrVarPairList {
 public:
  qsizetype Count() const { return static_cast<qsizetype>(FEntries.size()); }

  // Returns the index of the new pair, or -1 for an empty name, which is not added.
  qsizetype Add(const QString& text, const QVariant& value);
  qsizetype IndexOf(const QString& text) const;  // -1 if there is none

  // An invalid variant when there is no such name.
  QVariant GetVarValue(const QString& text) const;
  void SetVarValue(const QString& text, const QVariant& value);

  // An index outside the list throws std::out_of_range.
  QString GetTextValue(qsizetype index) const { return FEntries.at(index).Key; }
  void SetTextValue(qsizetype index, const QString& text) { FEntries.at(index).Key = text; }
  QVariant VarValueIdx(qsizetype index) const { return FEntries.at(index).Value; }

  void Delete(qsizetype index);
  void Delete(const QString& text);
  void Clear() { FEntries.clear(); }

 private:
  std::vector<TzelStrVarEntry> FEntries;
};

}  // namespace orv
