// The interface of a script language for TawScriptControl. An engine contains a single script.
#pragma once

#include <QObject>
#include <QVariant>
#include <chrono>
#include <memory>

#include "common/errors.h"
#include "zelbasicxmlmerge_export.h"

namespace orv {

struct TawScriptError {
  int Number = 0;
  QString Source;
  QString Description;
  QString HelpFile;
  int HelpContext = 0;
  QString Text;    // the script's line
  int Line = 0;    // counted from 1; 0 if unknown
  int Column = 0;  // the number of characters before the place
  bool IsSyntaxError = false;
};

struct ZELBASICXMLMERGE_EXPORT EawScriptError : Ezel {
  explicit EawScriptError(const TawScriptError& error) : Ezel(error.Description), Error(error) {}

  TawScriptError Error;
};

struct ZELBASICXMLMERGE_EXPORT EawScriptTimeout : Ezel {
  using Ezel::Ezel;
};

struct TScriptLimits {
  bool AllowUI = true;
  std::chrono::milliseconds Timeout{10000};  // -1 for none
};

class IScriptEngine {
 public:
  virtual ~IScriptEngine() = default;

  // Adds an object that the script can use. Must be called before AddCode.
  virtual void AddObject(const QString& name, QObject& object) = 0;
  // AddCode and Run throw EawScriptTimeout, and EawScriptError with an empty Text.
  virtual void AddCode(const QString& code, const TScriptLimits& limits) = 0;
  virtual QVariant Run(const QString& function, const QVariantList& parameters,
                       const TScriptLimits& limits) = 0;
};

std::unique_ptr<IScriptEngine> NewVBScriptEngine();

}  // namespace orv

// Creates the JavaScript engine. It is in a separate library, because Qt's engine is large.
extern "C" [[gnu::visibility("default")]] std::unique_ptr<orv::IScriptEngine> NewJavaScriptEngine();
