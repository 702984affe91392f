#include "model/document/operations/formula_helper.h"

namespace orv::TzelFormulaHelper {

int Mod10(QStringView text) {
  int64_t sum = 0;
  for (qsizetype i = 0; i < text.size(); ++i)
    sum += (text[i].unicode() - u'0') * ((text.size() - i) % 2 == 1 ? 3 : 1);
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
