// A connection string, which consists of "key=value" pairs, separated by ";". A value can be
// enclosed in double quotes, single quotes or braces, and the closing character is doubled within
// it.
#pragma once

#include <QString>
#include <initializer_list>
#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TConnectionString {
 public:
  TConnectionString() = default;
  explicit TConnectionString(QStringView text);

  // Returns the value of a key, or an empty text if it is missing. If it occurs several times, its
  // last value is used. Letter case does not matter.
  QString Value(QStringView key) const;
  // The value of the first of these keys that has one.
  QString Value(std::initializer_list<QStringView> keys) const;
  void SetValue(const QString& key, const QString& value);
  void Remove(QStringView key);
  // Adds the pairs of `other`. They replace the values of keys that both have.
  void Merge(const TConnectionString& other);

  QString Text() const;

 private:
  std::vector<std::pair<QString, QString>> FPairs;
};

}  // namespace orv
