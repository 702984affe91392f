// Drives a script parser over a list of laser jobs. A descendant makes the parser and fills the
// list. For the user-interface thread.
#pragma once

#include <deque>

#include "packages/aux/script_merge/parser/script_parser.h"

namespace orv {

enum class TorvDestinationTray { trayUnassigned, trayStandard, traySpecial };

// A single job. Lengths are in millimetres.
struct TzelCurrentMergeInfos {
  QString ScriptContent;  // replaced by the result of the translation, if there is one
  TzelKindOfScript ScriptKind{};
  int Qty = 1;
  QChar Preview = u'N';
  float Height = 0;
  float Width = 0;
  float PageHeight = 0;
  float PageWidth = 0;
  TorvDestinationTray Tray = TorvDestinationTray::trayUnassigned;
  QString ScriptName;
  QString Info1;
  QString Info2;
};

class ZELBASICXMLMERGE_EXPORT TzelBasicScriptMergeCustom : public TScriptParserSettings {
 public:
  TzelBasicScriptMergeCustom() = default;
  TzelBasicScriptMergeCustom(const TzelBasicScriptMergeCustom&) = delete;
  virtual ~TzelBasicScriptMergeCustom() = default;

  // Fills the document from the current job, with a new parser. False when that has failed; OnError
  // has run then.
  bool GetZelObjectsDB(TzelDocument& document);
  // The parser of the last translation, with its document and its laser profiles; null before the
  // first translation.
  TZelCustomScriptParser* Parser() const { return FParser.get(); }

  virtual int GetCount() const { return 0; }
  // Returns the current job. Throws std::out_of_range if there is none.
  const TzelCurrentMergeInfos& Current() const { return FLayouts.at(FIndex); }
  QString ScriptName() const { return FIndex < 0 ? QStringLiteral("None") : Current().ScriptName; }
  int Qty() const { return Current().Qty; }
  float LayoutHeight() const { return Current().Height; }
  float LayoutWidth() const { return Current().Width; }
  float PageHeight() const { return Current().PageHeight; }
  float PageWidth() const { return Current().PageWidth; }
  const QString& Info1() const { return Current().Info1; }
  const QString& Info2() const { return Current().Info2; }
  // The setters create the current job if it does not exist yet.
  void SetScriptName(const QString& value) { Editable().ScriptName = value; }
  void SetInfo1(const QString& value) { Editable().Info1 = value; }
  void SetInfo2(const QString& value) { Editable().Info2 = value; }
  // The file name of the current job's script: in ScriptPath, and with ".bas" unless it has an
  // extension.
  QString GetScriptCompleteFilename() const;

  // A script's name cannot lead out of this folder. Like LogosPath, it may lack its last "/".
  QString ScriptPath;
  bool LoadScriptFromFile = false;  // rather than from ScriptContent
  QString InstructionFileName;
  TColor VarTextColor{};
  TColor FixedTextColor{};
  // The sizes of a new job.
  float DefaultLayoutHeight = 0;
  float DefaultLayoutWidth = 0;
  float DefaultGap = 3;
  float DefaultWidthGap = 0;

  TOnMergeVarNotFound OnMergeVarNotFound;
  std::function<void(TZelCustomScriptParser&)> OnParserCreate;
  // Called to get the name of the file with the laser profiles.
  std::function<void(TZelCustomScriptParser&, QString& filename)> OnGetConfigFile;

 protected:
  virtual std::unique_ptr<TZelCustomScriptParser> CreateScriptParser() = 0;
  // Appends a job.
  virtual TzelCurrentMergeInfos& NewLayoutInfos();
  virtual void ClearLayoutInfos();
  TzelCurrentMergeInfos& Editable();

  std::deque<TzelCurrentMergeInfos> FLayouts;
  int FIndex = 0;

 private:
  void CreateZelObjectsDBTranslator();
  void TranslateCurrent();
  std::optional<QString> ReadScriptFile() const;

  std::unique_ptr<TZelCustomScriptParser> FParser;
};

}  // namespace orv
