#include <QJSEngine>
#include <QMetaMethod>
#include <condition_variable>
#include <thread>

#include "packages/aux/script_merge/script_host/script_engine.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// The error numbers that the script control reports for syntax errors and for all others.
constexpr int kSyntaxError = 1002;
constexpr int kRuntimeError = 5022;

// In C++, a thrown value cannot be told from a returned one. So this script makes the call and
// marks the result.
const QString kCaller =
    uR"((function (f, parameters) {
  try { return {result: f.apply(null, parameters)}; } catch (e) { return {failed: true, result: e}; }
}))"_s;
const QString kPublisher =
    uR"((function (global, object, name) {
  Object.defineProperty(global, name, {configurable: true, get: () => object[name],
                                       set: value => { object[name] = value; }});
}))"_s;

QStringList OwnMembers(const QMetaObject& type) {
  QStringList names;
  for (int i = QObject::staticMetaObject.propertyCount(); i < type.propertyCount(); ++i)
    names += QLatin1StringView(type.property(i).name());
  for (int i = QObject::staticMetaObject.methodCount(); i < type.methodCount(); ++i)
    names += QLatin1StringView(type.method(i).name());
  return names;
}

[[noreturn]] void Throw(const QJSValue& error) {
  const bool isSyntax = error.errorType() == QJSValue::SyntaxError;
  throw EawScriptError(
      {.Number = isSyntax ? kSyntaxError : kRuntimeError,
       .Source = isSyntax ? u"JavaScript compilation error"_s : u"JavaScript runtime error"_s,
       .Description = error.toString(),
       .Line = error.property(u"lineNumber"_s).toInt(),
       .IsSyntaxError = isSyntax});
}

class TJavaScriptEngine : public IScriptEngine {
 public:
  void AddObject(const QString& name, QObject& object) override {
    QJSEngine::setObjectOwnership(&object, QJSEngine::CppOwnership);
    const QJSValue wrapper = FEngine.newQObject(&object);
    const QJSValue publish = FEngine.evaluate(kPublisher);
    for (const QString& member : OwnMembers(*object.metaObject()))
      publish.call({FEngine.globalObject(), wrapper, member});
    FEngine.globalObject().setProperty(name, wrapper);
  }

  void AddCode(const QString& code, const TScriptLimits& limits) override {
    QStringList trace;
    const QJSValue result = Within(limits, [&] { return FEngine.evaluate(code, {}, 1, &trace); });
    if (!trace.isEmpty() || result.isError()) Throw(result);
  }

  QVariant Run(const QString& function, const QVariantList& parameters,
               const TScriptLimits& limits) override {
    const QJSValue called = FEngine.globalObject().property(function);
    if (!called.isCallable())
      Throw(FEngine.newErrorObject(QJSValue::ReferenceError, function + u" is not a function"_s));
    const QJSValue outcome = Within(limits, [&] {
      return FEngine.evaluate(kCaller).call({called, FEngine.toScriptValue(parameters)});
    });
    if (outcome.property(u"failed"_s).toBool()) Throw(outcome.property(u"result"_s));
    return outcome.property(u"result"_s).toVariant();
  }

 private:
  QJSValue Within(const TScriptLimits& limits, const std::function<QJSValue()>& work) {
    if (limits.Timeout.count() < 0) return work();
    std::jthread watchdog([&](std::stop_token done) {
      std::mutex mutex;
      std::unique_lock lock(mutex);
      std::condition_variable_any().wait_for(lock, done, limits.Timeout, [] { return false; });
      if (!done.stop_requested()) FEngine.setInterrupted(true);
    });
    const QJSValue result = work();
    watchdog = {};
    if (!FEngine.isInterrupted()) return result;
    FEngine.setInterrupted(false);
    throw EawScriptTimeout(u"The script has not ended in time"_s);
  }

  QJSEngine FEngine;
};

}  // namespace
}  // namespace orv

std::unique_ptr<orv::IScriptEngine> NewJavaScriptEngine() {
  return std::make_unique<orv::TJavaScriptEngine>();
}
