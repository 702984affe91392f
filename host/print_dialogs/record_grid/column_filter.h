// The filter that the user types below a column's header: a text that the value has to contain, or
// one of = <> < <= > >= and a value to compare with. Letter case does not count.
#pragma once

#include <QVariant>
#include <optional>

#include "container/datasets/text_order.h"

namespace orv {

class TColumnFilter {
 public:
  // `textOrder` is the order of a column whose texts contain numbers or dates.
  explicit TColumnFilter(const QString& text, const TTextOrder* textOrder = nullptr);

  bool Matches(const QVariant& value) const;

 private:
  // A comparison operator, with the results of a comparison for which it is true.
  struct TOperator {
    QStringView Sign;
    bool Less, Equal, Greater;
  };

  std::partial_ordering Compare(const QVariant& value) const;

  const TTextOrder* FTextOrder;
  std::optional<TOperator> FOperator;
  QString FText;
  std::optional<double> FNumber;
  std::optional<qint64> FDay;
};

}  // namespace orv
