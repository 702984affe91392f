#include "packages/aux/script_merge/parser/merge_utils.h"

#include <cmath>

#include "common/text/translate.h"

namespace orv::TzelMergeUtils {
namespace {

[[noreturn]] void Refuse(const QString& text) {
  throw EzelBasicXMLMergeExcept(Tr("'%1' is not a valid number").arg(text));
}

int Rounded(const QString& text, double factor) {
  const double value = std::nearbyint(GetGoodFloat(text) * factor);
  if (std::abs(value) > INT32_MAX) Refuse(text);
  return static_cast<int>(value);
}

}  // namespace

QString WithoutQuotes(QString text) {
  return text.remove(u'"');
}

QString SetDecimalSeparator(QString text) {
  if (const qsizetype comma = text.indexOf(u','); comma >= 0) text[comma] = u'.';
  return text;
}

double GetGoodFloat(const QString& text) {
  bool isNumber = false;
  const double value = SetDecimalSeparator(WithoutQuotes(text)).toDouble(&isNumber);
  // This also refuses NaN, for which all comparisons are false.
  if (!isNumber || !(std::abs(value) <= std::numeric_limits<float>::max())) Refuse(text);
  return value;
}

int GetGoodInt(const QString& text) {
  return Rounded(text, 1);
}

int GetGoodScaledInt(const QString& text) {
  return Rounded(text, 1000);
}

TZWDeShapeRefPos GetPosOrigin(const QString& text) {
  return static_cast<TZWDeShapeRefPos>(std::clamp(GetGoodInt(text), 1, 9) - 1);
}

int GetRotation(const QString& text) {
  return (GetGoodInt(text) % 360 + 360) % 360;
}

bool GetXMLValue(pugi::xml_node node, const QString& nodeName, QString& value) {
  const pugi::xml_node found =
      nodeName.isEmpty() ? pugi::xml_node() : node.first_element_by_path(nodeName.toUtf8());
  value = QString::fromUtf8(found.child_value());
  return !found.empty();
}

}  // namespace orv::TzelMergeUtils
