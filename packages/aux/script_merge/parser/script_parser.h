// The base class for parsers that create a label document from a marking script. It must be used in
// the user interface's thread.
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
// Gets the value of a variable. Returns false if there is no such variable.
using TOnGetVariableStringValue = std::function<bool(const QString& varName, QString& value)>;

// Sends the message to all logs, if there is a handler.
ZELBASICXMLMERGE_EXPORT void ReportError(const TOnTransformError& handler, const QString& message);

// The settings that a merge passes to each of its parsers. Lengths are in millimetres.
struct TScriptParserSettings {
  // With zwrulOrigCenter, positions in the script are relative to the label's centre, and the y
  // axis points up.
  TZWDeRulersOrigin CoordsOrigin = TZWDeRulersOrigin::zwrulOrigTopLeft;
  QString LogosPath;  // ends with "/"
  // How far a text can be made narrower, as a fraction, and how low its font can become, so that it
  // fits its width.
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

  // Creates the document from the script, which a parser may repair. The result is the document, so
  // the returned text is usually empty.
  virtual QString Translate(QStringList& script) = 0;
  QString Translate(const QString& script);
  // Returns whether the last translation has failed.
  bool TranslationError() const { return FTranslationError; }
  // Reports an error that prevents the translation, and marks the translation as failed.
  void Fail(const QString& message);

  TzelDocument* Document() const { return FDocument; }
  virtual void SetDocument(TzelDocument* value) { FDocument = value; }

  // Replaces the lists of profiles by those in ConfigFileName. Lists that are missing there, or
  // cannot be read, stay unchanged.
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
  // Called before and after each translation, even if it throws an exception. In the meantime, an
  // editor that shows the document does not paint or record undo steps.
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
