#include "drawing/testing/drawing_state.h"

#include "drawing/containers/shape_tree.h"
#include "drawing/xml/xml_values.h"

namespace orv::testing {
namespace {

// Differences up to this count as rounding, in millimetres and degrees.
constexpr double kRounding = 0.002;

// Returns the start tag of an element, such as `<o Class="TSampleBox" ID="7">`.
QString HeadOf(pugi::xml_node node) {
  QString head = u'<' + QString::fromUtf8(node.name());
  for (const pugi::xml_attribute attribute : node.attributes())
    head += QString::asprintf(" %s=\"%s\"", attribute.name(), attribute.value());
  return head + u'>';
}

bool IsSameValue(const QString& a, const QString& b) {
  if (a == b) return true;
  bool aIsNumber = false;
  bool bIsNumber = false;
  const double difference = a.toDouble(&aIsNumber) - b.toDouble(&bIsNumber);
  return aIsNumber && bIsNumber && (a + b).contains(u'.') && std::abs(difference) <= kRounding;
}

std::vector<pugi::xml_node> ComparedChildren(pugi::xml_node node, const QStringList& ignored) {
  const bool isGroup = std::string_view(node.attribute("Class").value()) == "TZWDeGroup";
  std::vector<pugi::xml_node> children;
  for (const pugi::xml_node child : node.children()) {
    const QString name = QString::fromUtf8(child.name());
    if (child.type() == pugi::node_element && !ignored.contains(name) &&
        !(isGroup && name == u"Rotation"))
      children.push_back(child);
  }
  return children;
}

QString Compare(pugi::xml_node expected, pugi::xml_node actual, const QStringList& ignored) {
  const QString head = HeadOf(expected);
  if (head != HeadOf(actual)) return QStringLiteral("%1 became %2").arg(head, HeadOf(actual));
  const QString wanted = QString::fromUtf8(expected.text().get());
  const QString found = QString::fromUtf8(actual.text().get());
  if (!IsSameValue(wanted, found))
    return QStringLiteral("%1 '%2' became '%3'").arg(head, wanted.left(80), found.left(80));

  std::vector<pugi::xml_node> before = ComparedChildren(expected, ignored);
  std::vector<pugi::xml_node> after = ComparedChildren(actual, ignored);
  const size_t count = std::max(before.size(), after.size());
  before.resize(count);
  after.resize(count);
  for (size_t i = 0; i < count; ++i) {
    const QString difference = Compare(before[i], after[i], ignored);
    if (!difference.isEmpty()) return head + difference;
  }
  return {};
}

}  // namespace

QByteArray StateOf(const TZWDeSurface& surface) {
  pugi::xml_document document;
  pugi::xml_node layers = document.append_child("os");
  for (int i = 0; i < surface.GetLayerCount(); ++i)
    SaveShapeTree(*surface.GetLayer(i), layers.append_child("o"));
  return xml::ToText(document);
}

QString DifferenceOf(const QByteArray& expected, const QByteArray& actual,
                     const QStringList& ignored) {
  // A shortcut for most calls, since parsing the XML of a label with pictures takes long.
  if (expected == actual) return {};
  pugi::xml_document before;
  pugi::xml_document after;
  if (!xml::Parse(before, expected) || !xml::Parse(after, actual)) return QStringLiteral("no XML");
  return Compare(before.first_child(), after.first_child(), ignored);
}

}  // namespace orv::testing
