#include "packages/aux/script_merge/script_host/script_control.h"

#include "base/late_function.h"
#include "common/text/translate.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

ORV_LATE_FUNCTION("libzelJavaScript.so", NewJavaScriptEngine)

using TFactory = std::unique_ptr<IScriptEngine> (*)();

TFactory FactoryOf(const QString& language) {
  const QString name = language.toLower();
  if (name == u"vbscript") return &NewVBScriptEngine;
  if (name == u"javascript" || name == u"jscript") return NewJavaScriptEngine;
  throw Ezel(Tr("There is no script language \"%1\"").arg(language));
}

}  // namespace

void TawScriptControl::SetLanguage(const QString& value) {
  if (value == FLanguage) return;
  FactoryOf(value);
  FLanguage = value;
  SetCode({});
}

void TawScriptControl::SetCode(const QStringList& value) {
  FCode = value;
  Reload();
}

void TawScriptControl::SetAutoObjects(const TawAutoObjects& value) {
  FAutoObjects = value;
  Reload();
}

void TawScriptControl::Clear() {
  FAutoObjects.clear();
  SetCode({});
}

void TawScriptControl::Reload() {
  FEngine = FactoryOf(FLanguage)();
  for (const auto& [name, object] : FAutoObjects)
    if (!name.isEmpty() && object) FEngine->AddObject(name, *object);
  Reporting([&](IScriptEngine& engine) { engine.AddCode(FCode.join(u'\n'), FLimits); });
}

QVariant TawScriptControl::CallFunction(const QString& functionName, const QVariantList& params) {
  if (OnCallFunction) OnCallFunction(functionName, params);
  if (!FEngine) Reload();
  QVariant result;
  Reporting([&](IScriptEngine& engine) { result = engine.Run(functionName, params, FLimits); });
  return result;
}

void TawScriptControl::Reporting(const std::function<void(IScriptEngine&)>& work) {
  const std::shared_ptr<IScriptEngine> engine = FEngine;
  try {
    work(*engine);
  } catch (const EawScriptTimeout&) {
    if (OnTimeout) OnTimeout();
    throw;
  } catch (EawScriptError& failure) {
    failure.Error.Text = FCode.value(failure.Error.Line - 1);
    if (OnError) OnError(failure.Error);
    throw;
  }
}

}  // namespace orv
