// A connection string: "key=value" pairs with ";" between them. A value may stand in double quotes,
// single quotes or braces, inside which the closing character is doubled.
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

  // Finds a key in any letter case. Its last value counts, and a missing key gives an empty text.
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
