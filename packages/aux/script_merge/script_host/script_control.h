// Contains a script in "JavaScript" or "VBScript" with the objects that it may use, and runs its
// functions. Whenever the code or the objects change, the script is loaded again, which runs the
// statements outside its functions. Must be used on the user interface's thread.
#pragma once

#include <QPointer>
#include <QStringList>
#include <functional>

#include "packages/aux/script_merge/script_host/script_engine.h"

namespace orv {

// An object for scripts, whose own properties and invokable methods are also global names. It is
// not owned by the control. With JavaScript, its methods must not throw exceptions. An entry
// without a name or object is ignored.
struct TawAutoObject {
  QString AutoObjectName;
  QPointer<QObject> AutoObject;
};
using TawAutoObjects = std::vector<TawAutoObject>;

// All functions that load or run the script report an error through OnError or OnTimeout, and then
// throw EawScriptError or EawScriptTimeout.
class ZELBASICXMLMERGE_EXPORT TawScriptControl {
 public:
  const QString& Language() const { return FLanguage; }
  // Selecting another language clears the code. Throws Ezel for an unknown language.
  void SetLanguage(const QString& value);
  const QStringList& Code() const { return FCode; }
  void SetCode(const QStringList& value);
  const TawAutoObjects& AutoObjects() const { return FAutoObjects; }
  void SetAutoObjects(const TawAutoObjects& value);
  void Clear();

  bool AllowUI() const { return FLimits.AllowUI; }
  void SetAllowUI(bool value) { FLimits.AllowUI = value; }
  // The time limit of a script in milliseconds, or -1 for none.
  int Timeout() const { return static_cast<int>(FLimits.Timeout.count()); }
  void SetTimeout(int value) { FLimits.Timeout = std::chrono::milliseconds(value); }

  QVariant CallFunction(const QString& functionName, const QVariantList& params = {});

  std::function<void(const TawScriptError& error)> OnError;
  std::function<void()> OnTimeout;
  std::function<void(const QString& functionName, const QVariantList& params)> OnCallFunction;

 private:
  void Reload();
  void Reporting(const std::function<void(IScriptEngine&)>& work);

  QString FLanguage = QStringLiteral("JavaScript");
  QStringList FCode;
  TawAutoObjects FAutoObjects;
  TScriptLimits FLimits;
  // A running call also owns the engine, because its script can make the control load another one.
  std::shared_ptr<IScriptEngine> FEngine;
};

}  // namespace orv
