#include "host/samples/attributes.h"

#include <QStringList>
#include <stdexcept>

namespace orv::samples {
namespace {

using namespace Qt::StringLiterals;

bool SetProperty(TPublisher& object, const QString& path, const QString& value) {
  const TPublishedProperty* const property = object.Published().Find(path.section(u'.', 0, 0));
  if (!property) return false;
  if (!path.contains(u'.')) return property->SetText(object, value);
  auto* const part = property->Get(object).value<TPublisher*>();
  return part && SetProperty(*part, path.section(u'.', 1), value);
}

}  // namespace

void Refuse(pugi::xml_node node, const QString& reason) {
  throw std::runtime_error(
      u"<%1> %2: %3"_s.arg(QString::fromUtf8(node.name()), TextOf(node, "name"), reason)
          .toStdString());
}

QString TextOf(pugi::xml_node node, const char* attribute) {
  return QString::fromUtf8(node.attribute(attribute).value());
}

std::vector<TPointF> PointsOf(pugi::xml_node node, const char* attribute, size_t count) {
  std::vector<TPointF> points;
  for (const QString& pair : TextOf(node, attribute).split(u' ', Qt::SkipEmptyParts)) {
    bool hasX = false;
    bool hasY = false;
    points.emplace_back(pair.section(u',', 0, 0).toFloat(&hasX),
                        pair.section(u',', 1).toFloat(&hasY));
    if (!hasX || !hasY) Refuse(node, pair + u" is no point"_s);
  }
  if (count > 0 && points.size() != count)
    Refuse(node, u"%1 needs %2 points"_s.arg(QString::fromUtf8(attribute)).arg(count));
  return points;
}

void SetProperties(TPublisher& object, pugi::xml_node node) {
  for (const pugi::xml_attribute attribute : node.attributes()) {
    const QString name = QString::fromUtf8(attribute.name());
    if (name.front().isUpper() && !SetProperty(object, name, QString::fromUtf8(attribute.value())))
      Refuse(node, u"cannot set "_s + name);
  }
}

}  // namespace orv::samples
