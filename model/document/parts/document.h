// The interface through which objects and their parts use the label document that holds them.
// TzelObjectsDB implements it.
#pragma once

#include <QString>
#include <functional>

#include "common/set.h"
#include "zelobjectsdb_export.h"

namespace orv {

class IzelDatasource;
class TWidgetList;
class TZWDeShapeBase;
class TZWDeSurface;
class TzelBCVerifier;
class TzelCompoundPrompts;
class TzelDateTimeSyntaxParser;
class TzelLayoutProperties;
class TzelUserSettings;
struct TFormatSettings;
struct TzelTextFormatting;

// odbInCheck is set while the records of a print are only checked in advance, so that pictures need
// not load their files.
enum class DBState { odbInLoad, odbInSave, odbInPrinting, odbInUpdate, odbDestroying, odbInCheck };
using TDBState = TSet<DBState>;

class ZELOBJECTSDB_EXPORT IzelDocument {
 public:
  virtual TDBState GetDBState() const = 0;
  bool IsLoading() const { return GetDBState().Contains(DBState::odbInLoad); }
  virtual void SetIsModified(bool value) = 0;
  virtual const QString& FileName() const = 0;
  // Null while the document is not shown.
  virtual TZWDeSurface* GetSurface() const = 0;

  virtual TzelLayoutProperties& LayoutProperties() = 0;
  virtual TzelUserSettings& UserSettings() = 0;
  virtual TWidgetList& WidgetList() = 0;
  virtual TzelCompoundPrompts& GetCompoundPrompts() = 0;
  // Returns the verifier, which is created on first use.
  virtual TzelBCVerifier& GetBCVerifier() = 0;
  // Returns the parser, which is created on first use.
  virtual TzelDateTimeSyntaxParser& GetDateTimeSyntaxParser() = 0;

  virtual const TFormatSettings& LocaleFormatSettings() const = 0;
  // The language of new texts, such as "de_DE".
  virtual QString GetDefaultLanguage() const = 0;

  // The next three return null when they find nothing.
  virtual TZWDeShapeBase* ShapeByName(const QString& name) const = 0;
  virtual TZWDeShapeBase* ShapeByID(uint32_t id) const = 0;
  virtual IzelDatasource* FindDatasourceByID(uint32_t id) const = 0;

  // Whether no other object has this name. An empty name is never unique.
  virtual bool IsNameUnique(const QString& name, const TZWDeShapeBase* shape) const = 0;
  // Whether no other object has this export name in any letter case. An empty name is never unique.
  virtual bool IsQuillanNameUnique(const QString& name, const TZWDeShapeBase* shape) const = 0;

  // Begins a batch on all layers, in which nothing is recorded for undo.
  virtual void BeginLockAndUpdate() = 0;
  virtual void EndLockAndUpdate() = 0;
  // For an object that cannot be destroyed yet, because its own code is running. It is destroyed at
  // the next change of a layer.
  virtual void PushToTheDeleteWaitingList(TZWDeShapeBase& shape) = 0;
  virtual void RemoveFromDeleteWaitingList(TZWDeShapeBase& shape) = 0;

  // Called by texts to find out whether a word is a keyword.
  std::function<void(TZWDeShapeBase& sender, const QString& word, bool& applyFormat,
                     bool& continueSearch)>
      OnWordFormatting;
  // Called by texts to get the formatting of keywords.
  std::function<void(TZWDeShapeBase& sender, TzelTextFormatting& formatting)> OnGetKWGlobalFormat;

 protected:
  ~IzelDocument() = default;
};

// The document of the layer on which the shape lies, null for none. While an object reads its XML
// it is on no layer yet, and its ObjectsDB names the document that is loading it.
ZELOBJECTSDB_EXPORT IzelDocument* DocumentOf(const TZWDeShapeBase& shape);

}  // namespace orv
