// Holds a script in "JavaScript" or "VBScript" with the objects that it may use, and runs its
// functions. Whenever the code or the objects change, the script is loaded anew, which runs the
// statements outside its functions. For the user-interface thread.
#pragma once

#include <QPointer>
#include <QStringList>
#include <functional>

#include "packages/aux/script_merge/script_host/script_engine.h"

namespace orv {

// The object's own properties and invokable methods are global names too. It stays its owner's, and
// under JavaScript its methods must not throw. One without a name or object is left out.
struct TawAutoObject {
  QString AutoObjectName;
  QPointer<QObject> AutoObject;
};
using TawAutoObjects = std::vector<TawAutoObject>;

// Whatever loads or runs the script reports a failure through OnError or OnTimeout, and then throws
// EawScriptError or EawScriptTimeout.
class ZELBASICXMLMERGE_EXPORT TawScriptControl {
 public:
  const QString& Language() const { return FLanguage; }
  // Another language clears the code. Throws an Ezel for one that is unknown.
  void SetLanguage(const QString& value);
  const QStringList& Code() const { return FCode; }
  void SetCode(const QStringList& value);
  const TawAutoObjects& AutoObjects() const { return FAutoObjects; }
  void SetAutoObjects(const TawAutoObjects& value);
  void Clear();

  bool AllowUI() const { return FLimits.AllowUI; }
  void SetAllowUI(bool value) { FLimits.AllowUI = value; }
  // The time limit of a script in milliseconds; -1 for none.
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
  // Shared with a call that is running, whose script may have the control load another.
  std::shared_ptr<IScriptEngine> FEngine;
};

}  // namespace orv
