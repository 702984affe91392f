#include "model/document/operations/formula_helper.h"

namespace orv::TzelFormulaHelper {

int Mod10(QStringView text) {
  int64_t sum = 0;
  int weight = 3;
  for (qsizetype i = text.size() - 1; i >= 0; --i) {
    if (text[i].isSpace()) continue;
    sum += (text[i].unicode() - u'0') * weight;
    weight = 4 - weight;  // alternates between 3 and 1
  }
  const auto rest = static_cast<int>(sum % 10);
  return rest == 0 ? 0 : 10 - rest;
}

QStringList Explode(const QString& separator, const QString& text, int limit) {
  QStringList pieces;
  for (qsizetype begin = 0; begin < text.size() && limit >= 0;) {
    const bool takesRest = separator.isEmpty() || pieces.size() + 1 == limit;
    qsizetype end = takesRest ? -1 : text.indexOf(separator, begin);
    if (end < 0) end = text.size();
    pieces.append(text.sliced(begin, end - begin));
    begin = end + separator.size();
  }
  return pieces;
}

}  // namespace orv::TzelFormulaHelper
