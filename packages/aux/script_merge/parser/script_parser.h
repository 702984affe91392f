// The base of what makes a label document of a marking script. For the user-interface thread.
#pragma once

#include <QStringList>

#include "drawing/editor/guides/rulers.h"
#include "model/document/laser/laser_params.h"
#include "packages/framework/interfaces/log.h"
#include "zelbasicxmlmerge_export.h"

namespace orv {

class TZWDeCustomEditor;
class TzelDocument;

enum class TzelKindOfScript { zelksImp, zelksXML, zelksObjectsDB };
enum class TVectorFileKind { vfkDxf, vfkPlt };

using TOnTransformError =
    std::function<void(const QString& logMessage, int errorNumber, TzelLogMethodSet logMethod,
                       TzelKindOfLogMessage kindOfLog)>;
using TOnMergeVarNotFound = std::function<void(const QString& varName)>;
// Gives the value of a variable; false when there is no such variable.
using TOnGetVariableStringValue = std::function<bool(const QString& varName, QString& value)>;

// Sends the message to all logs, if there is a handler.
ZELBASICXMLMERGE_EXPORT void ReportError(const TOnTransformError& handler, const QString& message);

// What a merge hands to each of its parsers. Lengths are millimetres.
struct TScriptParserSettings {
  // zwrulOrigCenter: the script counts from the label's centre, with y upwards.
  TZWDeRulersOrigin CoordsOrigin = TZWDeRulersOrigin::zwrulOrigTopLeft;
  QString LogosPath;  // with its "/"
  // How far a text is narrowed, as a fraction, and made lower, to fit its width.
  float MinCompFactor = 0;
  float MinFontHeight = 0;
  TColor ObjectsBkColor{};
  TColor ObjectsFgColor{};
  TOnTransformError OnError;
};

class ZELBASICXMLMERGE_EXPORT TZelCustomScriptParser : public TScriptParserSettings {
 public:
  TZelCustomScriptParser() = default;
  TZelCustomScriptParser(const TZelCustomScriptParser&) = delete;
  virtual ~TZelCustomScriptParser() = default;

  virtual TzelKindOfScript GetKindOfScript() const = 0;

  // Makes the document from the script, which a parser may repair. The returned text is up to the
  // parser, and usually empty, since the result is the document.
  virtual QString Translate(QStringList& script) = 0;
  QString Translate(const QString& script);
  // Whether the last translation has failed.
  bool TranslationError() const { return FTranslationError; }
  // Reports an error, and marks the translation as failed before it has begun.
  void Fail(const QString& message);

  TzelDocument* Document() const { return FDocument; }
  virtual void SetDocument(TzelDocument* value) { FDocument = value; }

  // Replaces each list of profiles that ConfigFileName has. A file that cannot be read has none.
  virtual void ReadConfigFile();

  QString ConfigFileName;
  std::vector<std::unique_ptr<TzelFLParams>> FLParams;
  std::vector<std::unique_ptr<TzelDPLParams>> DPLParams;

  float LayoutWidth = 0;
  float LayoutHeight = 0;
  bool NoSurface = false;  // for descendants
  TVectorFileKind DefaultVectorFile = TVectorFileKind::vfkDxf;
  TOnMergeVarNotFound OnVarNotFound;
  TOnGetVariableStringValue OnGetVarStrValue;

 protected:
  // Called before and after each translation, also one that throws. They keep an editor that shows
  // the document from painting and from recording undo steps.
  virtual void PrepareTranslation();
  virtual void EndOfTranslation(bool error, QString& result);

 private:
  TzelDocument* FDocument = nullptr;
  TZWDeCustomEditor* FLockedEditor = nullptr;
  bool FTranslationError = false;
};

// Splits a script at any kind of line end.
ZELBASICXMLMERGE_EXPORT QStringList ScriptLines(QString script);

}  // namespace orv
