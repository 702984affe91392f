#include <QInputDialog>
#include <QMessageBox>

#include "packages/aux/script_merge/script_host/script_engine.h"
#include "packages/aux/script_merge/vbscript/interpreter.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

int ShowMsgBox(const QString& prompt, int style, const QString& title) {
  using B = QMessageBox;
  // The positions in these lists are the numbers that scripts pass to MsgBox.
  const QList<B::StandardButtons> buttons{B::Ok,
                                          B::Ok | B::Cancel,
                                          B::Abort | B::Retry | B::Ignore,
                                          B::Yes | B::No | B::Cancel,
                                          B::Yes | B::No,
                                          B::Retry | B::Cancel};
  const QList icons{B::NoIcon, B::Critical, B::Question, B::Warning, B::Information};
  const QList<int> answers{B::Ok, B::Cancel, B::Abort, B::Retry, B::Ignore, B::Yes, B::No};
  QMessageBox box(icons.value(style >> 4 & 7), title, prompt, buttons.value(style & 15, B::Ok));
  box.setTextFormat(Qt::PlainText);
  return static_cast<int>(answers.indexOf(box.exec())) + 1;
}

std::optional<QString> ShowInputBox(const QString& prompt, const QString& title,
                                    const QString& text) {
  bool isConfirmed = false;
  const QString answer = QInputDialog::getText(nullptr, title, Qt::convertFromPlainText(prompt),
                                               QLineEdit::Normal, text, &isConfirmed);
  return isConfirmed ? std::optional(answer) : std::nullopt;
}

class TVBScriptEngine : public IScriptEngine {
 public:
  void AddObject(const QString& name, QObject& object) override {
    FInterpreter.AddObject(name, object);
  }

  void AddCode(const QString& code, const TScriptLimits& limits) override {
    Within(limits, [&] { FInterpreter.Load(code); });
  }

  QVariant Run(const QString& function, const QVariantList& parameters,
               const TScriptLimits& limits) override {
    QVariant result;
    Within(limits, [&] { result = FInterpreter.Call(function, parameters); });
    return result;
  }

 private:
  void Within(const TScriptLimits& limits, const std::function<void()>& work) {
    FInterpreter.Timeout = limits.Timeout;
    FInterpreter.SetUserInterface(limits.AllowUI ? vbs::TUserInterface{ShowMsgBox, ShowInputBox}
                                                 : vbs::TUserInterface());
    try {
      work();
    } catch (const vbs::EScriptTimeout& timeout) {
      throw EawScriptTimeout(timeout.Message());
    } catch (const vbs::EScriptError& error) {
      const QString own =
          error.IsSyntaxError ? u"VBScript compilation error"_s : u"VBScript runtime error"_s;
      throw EawScriptError({.Number = error.Number,
                            .Source = error.Source.isEmpty() ? own : error.Source,
                            .Description = error.Message(),
                            .HelpFile = error.HelpFile,
                            .HelpContext = error.HelpContext,
                            .Line = error.Place.Line,
                            .Column = error.Place.Column,
                            .IsSyntaxError = error.IsSyntaxError});
    }
  }

  vbs::TInterpreter FInterpreter;
};

}  // namespace

std::unique_ptr<IScriptEngine> NewVBScriptEngine() {
  return std::make_unique<TVBScriptEngine>();
}

}  // namespace orv
