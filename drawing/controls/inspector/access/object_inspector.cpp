#include "drawing/controls/inspector/access/object_inspector.h"

#include <QLocale>
#include <QRegularExpression>

#include "base/number_text.h"
#include "common/text/translate.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

constexpr const char* kMiscellaneous = N_("Miscellaneous");

// Converts the text to the form in which the property is stored. Returns nullopt for an empty
// integer, which is not written.
std::optional<QString> StoredForm(const TPublishedProperty& property, QString text) {
  static const QRegularExpression kInteger(uR"(^\s*[-+]?\d+\s*$)"_s);
  if (property.Kind == TTypeKind::tkInteger) {
    if (text.isEmpty()) return {};
    if (!kInteger.match(text).hasMatch()) return u"0"_s;
  } else if (property.Kind == TTypeKind::tkFloat) {
    text.replace(QLocale().decimalPoint(), u"."_s);
  }
  return text;
}

}  // namespace

void TMObjectInspector::SetComponent(TPublisher* value) {
  FComponent = value;
  FProperties = value ? TPropInfoList(*value, Filter) : TPropInfoList();
  FCategories.Clear();
  FCategories.OnAddCategory = OnBeforeAddCategory;
  for (int i = 0; i < FProperties.Count(); ++i) {
    const TPublishedProperty& property = FProperties.Get(i);
    bool show = true;
    if (OnBeforeEvalProperty) OnBeforeEvalProperty(property, show);
    const bool hasCategory = property.Category && *property.Category;
    if (show)
      FCategories.Add(QString::fromUtf8(hasCategory ? property.Category : kMiscellaneous),
                      property);
  }
}

QString TMObjectInspector::ComponentType() const {
  return FComponent ? QString::fromLatin1(FComponent->Published().ClassName) : QString();
}

QString TMObjectInspector::GetPropertyType(QStringView name) const {
  const TPublishedProperty* const property = GetProperty(name);
  return property ? QString::fromLatin1(property->TypeName) : QString();
}

QVariant TMObjectInspector::Read(const TPublishedProperty& property) const {
  try {
    return FComponent ? property.Get(*FComponent) : QVariant();
  } catch (const std::exception&) {
    return {};
  }
}

TPublisher* TMObjectInspector::GetClassProperty(const TPublishedProperty& p) const {
  return Read(p).value<TPublisher*>();
}

QString TMObjectInspector::GetPropertyValue(QStringView name) const {
  const TPublishedProperty* const property = GetProperty(name);
  if (!property) return {};
  try {
    if (property->Kind != TTypeKind::tkFloat) return property->Text(*FComponent);
    const int digits = IsOfType(*property, "Single") ? 7 : 15;
    return QString::fromStdString(base::FormatReal(property->Get(*FComponent).toDouble(), digits))
        .replace(u'.', QLocale().decimalPoint());
  } catch (const std::exception&) {
    return {};
  }
}

bool TMObjectInspector::SetPropertyValue(QStringView name, const QString& text) {
  const TPublishedProperty* const property = GetProperty(name);
  if (!property) return false;
  // A handler of the change may destroy this inspector, so the handler is copied first.
  const auto onException = OnException;
  try {
    if (const auto stored = StoredForm(*property, text)) property->SetText(*FComponent, *stored);
  } catch (const std::exception& error) {
    if (onException) onException(error);
  }
  return true;
}

}  // namespace orv
