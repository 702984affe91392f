// What the user types below the header of a column: a text that the value has to contain, or one of
// = <> < <= > >= and a value to compare with. Letter case does not count.
#pragma once

#include <QVariant>
#include <optional>

namespace orv {

class TColumnFilter {
 public:
  explicit TColumnFilter(const QString& text);

  bool Matches(const QVariant& value) const;

 private:
  // Which outcomes of a comparison pass.
  struct TOperator {
    QStringView Sign;
    bool Less, Equal, Greater;
  };

  std::partial_ordering Compare(const QVariant& value) const;

  std::optional<TOperator> FOperator;
  QString FText;
  std::optional<double> FNumber;
  std::optional<qint64> FDay;
};

}  // namespace orv
