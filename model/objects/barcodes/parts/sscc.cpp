#include "model/objects/barcodes/parts/sscc.h"

#include <QRegularExpression>

#include "model/document/operations/formula_helper.h"

namespace orv {

using namespace Qt::StringLiterals;

QString ElementOfSSCC(QString data) {
  static const QRegularExpression pattern(uR"(\A(?:\(00\)|00)?(\d{17})(\d?)\z)"_s);
  data.removeIf([](QChar c) { return c.isSpace(); });
  const QRegularExpressionMatch match = pattern.match(data);
  if (!match.hasMatch()) return {};
  const QString digits = match.captured(1);
  const QString check = match.captured(2);
  return u"(00)"_s + digits +
         (check.isEmpty() ? QString::number(TzelFormulaHelper::Mod10(digits)) : check);
}

}  // namespace orv
