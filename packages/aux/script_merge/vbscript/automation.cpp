#include "packages/aux/script_merge/vbscript/automation.h"

#include <QMetaMethod>

namespace orv::vbs {
namespace {

bool IsNamed(QByteArrayView written, const QString& name) {
  return name.compare(QLatin1StringView(written), Qt::CaseInsensitive) == 0;
}

QMetaProperty FindProperty(const QObject& object, const QString& name) {
  const QMetaObject& type = *object.metaObject();
  for (int i = QObject::staticMetaObject.propertyCount(); i < type.propertyCount(); ++i)
    if (IsNamed(type.property(i).name(), name)) return type.property(i);
  return {};
}

// Returns the object's methods with this name. There is one for each possible number of arguments.
std::vector<QMetaMethod> FindMethods(const QObject& object, const QString& name) {
  std::vector<QMetaMethod> methods;
  const QMetaObject& type = *object.metaObject();
  for (int i = QObject::staticMetaObject.methodCount(); i < type.methodCount(); ++i) {
    const QMetaMethod method = type.method(i);
    if (method.access() == QMetaMethod::Public && method.methodType() != QMetaMethod::Signal &&
        IsNamed(method.name(), name))
      methods.push_back(method);
  }
  return methods;
}

// Converts a value to the type of a parameter. The script language's conversion rules apply first.
QVariant Converted(const TValue& value, QMetaType type) {
  QVariant variant;
  switch (type.id()) {
    case QMetaType::QVariant:
      return ToVariant(value);
    case QMetaType::Bool:
      return ToBool(value);
    case QMetaType::Int:
      return ToInt(value);
    case QMetaType::QString:
      return ToText(value);
    case QMetaType::Double:
    case QMetaType::Float:
      variant = ToDouble(value);
      break;
    default:
      variant = ToVariant(value);
  }
  if (!variant.convert(type)) Fail(kTypeMismatch);
  return variant;
}

void* AddressOf(QVariant& variant, QMetaType type) {
  return type.id() == QMetaType::QVariant ? &variant : variant.data();
}

TValue Call(QObject& object, const QMetaMethod& method, TArguments arguments) {
  const QMetaType resultType = method.returnMetaType();
  const bool isVoid = resultType.id() == QMetaType::Void;
  QVariant result =
      isVoid || resultType.id() == QMetaType::QVariant ? QVariant() : QVariant(resultType);
  std::vector<QVariant> values(arguments.size());
  std::vector<void*> addresses{isVoid ? nullptr : AddressOf(result, resultType)};
  for (int i = 0; i < method.parameterCount(); ++i) {
    values[i] = Converted(arguments[i], method.parameterMetaType(i));
    addresses.push_back(AddressOf(values[i], method.parameterMetaType(i)));
  }
  try {
    QMetaObject::metacall(&object, QMetaObject::InvokeMetaMethod, method.methodIndex(),
                          addresses.data());
  } catch (const EScriptError&) {
    throw;
  } catch (const std::exception& error) {
    throw EScriptError(kAutomationError, QString::fromUtf8(error.what()));
  }
  return FromVariant(result);
}

}  // namespace

bool HasMember(const QObject& object, const QString& name) {
  return FindProperty(object, name).isValid() || !FindMethods(object, name).empty();
}

QObject& ToObject(const TValue& value) {
  const TObject* const object = value.As<TObject>();
  if (!object || !*object) Fail(kObjectRequired);
  return **object;
}

TValue Invoke(QObject& object, const QString& name, TArguments arguments) {
  const std::vector<QMetaMethod> methods = FindMethods(object, name);
  for (const QMetaMethod& method : methods)
    if (method.parameterCount() == std::ssize(arguments)) return Call(object, method, arguments);
  const QMetaProperty property = FindProperty(object, name);
  if (!property.isValid()) Fail(methods.empty() ? kNoSuchMember : kWrongArgumentCount, name);
  const TValue value = FromVariant(property.read(&object));
  return arguments.empty() ? value : ToArray(value).Items[ToArray(value).IndexOf(arguments)];
}

void SetProperty(QObject& object, const QString& name, const TValue& value) {
  const QMetaProperty property = FindProperty(object, name);
  if (!property.isWritable()) Fail(kNoSuchMember, name);
  property.write(&object, Converted(value, property.metaType()));
}

void TErrObject::Clear() {
  Number = HelpContext = 0;
  Source = Description = HelpFile = QString();
}

void TErrObject::Raise(int number, const QString& source, const QString& description,
                       const QString& helpFile, int helpContext) {
  if (number == 0) Fail(kInvalidArgument);
  EScriptError error(number, description);
  error.Source = source;
  error.HelpFile = helpFile;
  error.HelpContext = helpContext;
  throw error;
}

void TErrObject::Take(const EScriptError& error) {
  Number = error.Number;
  Source = error.Source;
  Description = error.Message();
  HelpFile = error.HelpFile;
  HelpContext = error.HelpContext;
}

}  // namespace orv::vbs
