// Gives scripts access to a QObject. They can use the properties and invokable methods of its
// class, but not those of QObject itself. Their names are case-insensitive.
#pragma once

#include "packages/aux/script_merge/vbscript/script_error.h"
#include "packages/aux/script_merge/vbscript/value.h"
#include "zelbasicxmlmerge_export.h"

namespace orv::vbs {

bool HasMember(const QObject& object, const QString& name);

// The functions below throw EScriptError, also for exceptions of the object.
QObject& ToObject(const TValue& value);
// Calls the method, or reads the property.
TValue Invoke(QObject& object, const QString& name, TArguments arguments);
void SetProperty(QObject& object, const QString& name, const TValue& value);

// The object that scripts know as "Err".
class ZELBASICXMLMERGE_EXPORT TErrObject : public QObject {
  Q_OBJECT
  Q_PROPERTY(int Number MEMBER Number)
  Q_PROPERTY(QString Description MEMBER Description)
  Q_PROPERTY(QString Source MEMBER Source)
  Q_PROPERTY(QString HelpFile MEMBER HelpFile)
  Q_PROPERTY(int HelpContext MEMBER HelpContext)

 public:
  Q_INVOKABLE void Clear();
  Q_INVOKABLE void Raise(int number, const QString& source = {}, const QString& description = {},
                         const QString& helpFile = {}, int helpContext = 0);
  void Take(const EScriptError& error);

  int Number = 0;
  QString Description;
  QString Source;
  QString HelpFile;
  int HelpContext = 0;
};

}  // namespace orv::vbs
