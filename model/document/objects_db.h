// The label document: its layers with their objects and data widgets, its page and settings, its
// devices and databases, and its file. It lives with or without a surface that shows it, and is for
// the user interface's thread only.
#pragma once

#include "common/date_time/format_settings.h"
#include "drawing/editor/clients/editor_client.h"
#include "model/document/entries/entry_names.h"
#include "model/document/entries/history.h"
#include "model/document/layers/layers_list.h"
#include "model/document/settings/layout_properties.h"
#include "model/document/settings/user_settings.h"

namespace orv {

namespace xml {
class TTreePrinter;
}

class TzelCompoundPrompts;
class TzelCustomVariable;
class TzelDBConnection;
class TzelDBConnections;
class TzelDevices;
struct TLabelEntries;
struct TzelVariableItemClass;

// clang-format off
enum class TzelLayoutObject {
  zelLayer, zelText, zelImage, zelBarCode, zelRuvo, zelMergeFile, zelArc, zelCircle, zelEllipse,
  zelRectangle, zelLine, zelPolygon, zelPolyline, zelCounter, zelDateTime, zelFormula,
  zelDBConnection, zelDatasource, zelPrompt, zelPackage
};
// clang-format on

// What loading answers.
inline constexpr int kLoaded = 0;
inline constexpr int kLoadRefused = -1;  // by the version check, or the history is none
inline constexpr int kAlreadyLoading = 1;
inline constexpr int kNoLayout = 2;
inline constexpr int kLayoutIsNoXML = 3;
inline constexpr int kLayoutHasNoRoot = 4;
inline constexpr int kLayoutReadInPart = 30;

class ZELOBJECTSDB_EXPORT TzelObjectsDB : public IzelDocument {
 public:
  TzelObjectsDB();
  TzelObjectsDB(const TzelObjectsDB&) = delete;
  TzelObjectsDB& operator=(const TzelObjectsDB&) = delete;
  virtual ~TzelObjectsDB();

  // The document that a shape or a part belongs to, null for none.
  static TzelObjectsDB* GetObjectsDB(const TPublisher* object);

  // State
  TDBState GetDBState() const override;
  // While it is odbInPrinting, what follows an empty prompt shows nothing instead of its display
  // text.
  void SetDBState(TDBState value);
  bool IsModified() const { return FIsModified; }
  void SetIsModified(bool value) override { FIsModified = value; }
  bool IsReadOnly() const { return FIsReadOnly; }
  // Whether one label can differ from the next without anybody being asked.
  bool GetDocumentIsVariable();

  // Parts
  TzelLayoutProperties& LayoutProperties() override { return FLayoutProperties; }
  TzelUserSettings& UserSettings() override { return FUserSettings; }
  TWidgetList& WidgetList() override { return FLayers.Objects().Widgets(); }
  TzelHistory& History() { return FHistory; }
  // The running program sets it once, and every entry carries it.
  TzelHostIdentity& Host() { return FHistory.Host; }
  TzelDevices& Devices() { return *FDevices; }
  bool GetHaveVerifier() const { return FBCVerifier != nullptr; }
  TzelBCVerifier& GetBCVerifier() override;
  void RemoveBCVerifier();
  TzelCompoundPrompts& GetCompoundPrompts() override { return *FCompoundPrompts; }

  // Databases. Loading connects only where a query parameter is linked; the rest waits for Connect.
  TzelDBConnections& GetDBConnections() { return *FDBConnections; }
  TzelDBConnection& CreateDBConnectionObject();
  bool GetHasDBConnection() const;
  // By the kind of the first connection: this program reads the records, or the printer does.
  bool GetHasOleDBConnections() const;
  bool GetHasDBCConnection() const { return GetHasDBConnection() && !GetHasOleDBConnections(); }
  IzelDatasource* FindDatasourceByID(uint32_t id) const override;

  const TFormatSettings& LocaleFormatSettings() const override { return FFormatSettings; }
  void SetFormatSettings(const TFormatSettings& value);
  TzelDateTimeSyntaxParser& GetDateTimeSyntaxParser() override;
  QString GetDefaultLanguage() const override;

  // Layers
  TzelLayersList& Layers() { return FLayers; }
  TZWDeSurface* GetSurface() const override { return FLayers.Surface(); }
  void SetSurface(TZWDeSurface* value);
  int GetLayerCount() const { return FLayers.GetCount(); }
  TZWDeLayer* GetLayer(int index) const { return FLayers.GetLayer(index); }
  TZWDeLayer* GetLayerByName(const QString& name) const { return FLayers.GetLayerByName(name); }
  int IndexOfLayer(const TZWDeLayer* layer) const { return FLayers.IndexOf(layer); }
  TZWDeLayer* GetActiveLayer() { return FLayers.GetActiveLayer(); }
  void SetActiveLayer(TZWDeLayer* value) { FLayers.SetActiveLayer(value); }
  // Gives its index.
  virtual int CreateNewLayer() { return FLayers.NewLayer(); }
  void DeleteLayer(const TZWDeLayer* layer) { FLayers.Delete(IndexOfLayer(layer)); }
  void EmptyLayout();
  // The label as it is shown, in internal units.
  TRectF GetBounds() const;
  // Gives the layers the label's size, whatever its orientation.
  void UpdateLayersSize();

  // Objects. Adding puts a new one on the active layer, and throws EzelException without one. It
  // gives null for the kinds that are no shapes, and for zelBarCode, which needs its class.
  TZWDeShapeBase* AddObject(TzelLayoutObject kind);
  TZWDeShapeBase* AddBarCodeObject(const TZWDeShapeClass* barcodeClass);
  // Gives the one that the document has of this kind, if there is one.
  TzelCustomVariable* AddVariable(const TzelVariableItemClass* kind);
  int GetObjectDBCount() const { return FLayers.GetObjectsCount(); }
  TZWDeShapeBase* ShapeByName(const QString& name) const override;
  TZWDeShapeBase* ShapeByID(uint32_t id) const override;
  // False when there is no such object. `updatePrevValue` makes it a prompt's last value too.
  bool SetShapeTextByName(const QString& name, const QString& text, bool updatePrevValue);
  // Whether an object that can be edited touches the rectangle or, with `fullSatisfy`, covers it.
  bool ShapeIn(const TRectF& r, bool fullSatisfy) const;
  void RotateAllObjects(double angle, TPointF center, TPointF translation);
  void PushToTheDeleteWaitingList(TZWDeShapeBase& shape) override;
  void RemoveFromDeleteWaitingList(TZWDeShapeBase& shape) override;

  // Names. Objects get automatic ones when they are inserted.
  bool IsNameUnique(const QString& name, const TZWDeShapeBase* shape) const override;
  bool IsQuillanNameUnique(const QString& name, const TZWDeShapeBase* shape) const override;
  void SetObjectName(TZWDeShapeBase& shape);
  void SetQuillanName(TZWDeShapeBase& shape);

  // Batches and locks, on every layer and on the surface
  void BeginUpdate() { FLayers.BeginUpdate(); }
  void EndUpdate() { FLayers.EndUpdate(); }
  void BeginNotifyLock() { FLayers.BeginNotifyLock(); }
  void EndNotifyLock() { FLayers.EndNotifyLock(); }
  void BeginLockAndUpdate() override;
  void EndLockAndUpdate() override;

  // Data. Every link finds its source again, and every widget calculates its value.
  void CheckForDependencies();
  void UpdateVariables();
  // A run is prepared once, stepped before each further label, and ended once. The record -1 is the
  // current one when preparing and the next one when stepping. Neither leaves steps of undo.
  void PrepareForPrinting(int recNo);
  void ComputeNextValue(int recNo, int increment, int targetQty, int remainingQty);
  void AfterPrinting();

  // The file. Saving adds ".zel" to a name without an extension, and makes a backup copy at most
  // once in the document's life. Both throw when the file cannot be read or written.
  const QString& FileName() const override { return FFileName; }
  void SetFileName(const QString& value);
  static QString DoFormatStandaloneName(const QString& fileName);
  void Save(bool doBackupFile);
  int Load();
  // Only the layout entry, as a file of its own.
  void SaveToXML(const QString& fileName);
  // Fills the entries that are there, even as empty texts, and reads those that are there.
  void DoSave(TLabelEntries& entries);
  int DoLoad(const TLabelEntries& entries);
  // Becomes a copy, or with `emptyLayout` a copy without layers. The history stays its own.
  void Assign(TzelObjectsDB& source, bool emptyLayout);
  // What the file that was loaded last needed.
  const TzelCorrections& Corrections() const { return FCorrections; }

  bool SavePreviewImage = true;
  // Free for the designer.
  QString DesignSurfaceClassName;
  int64_t Tag = 0;

  // The events of objects are fired only while there is a surface.
  using TzelShapeEvent = std::function<void(TzelObjectsDB& sender, TZWDeShapeBase& shape)>;
  using TNotifyEvent = std::function<void(TzelObjectsDB& sender)>;
  TzelShapeEvent OnShapeCreate;
  TzelShapeEvent OnShapeChange;  // with the layer
  TzelShapeEvent OnShapeDestroy;
  TzelShapeEvent OnNewLayer;
  TNotifyEvent OnActiveLayerChange;
  TNotifyEvent OnDeviceIdxChange;

  // Around each XML entry: when its tree is whole and when that is written; before and after its
  // root is read.
  using TzelSaveLoadEvent =
      std::function<void(TzelObjectsDB& sender, pugi::xml_node root, TzelSaveLoadStep step)>;
  TzelSaveLoadEvent OnBeforeSave;
  TzelSaveLoadEvent OnAfterSave;
  TzelSaveLoadEvent OnBeforeLoad;
  TzelSaveLoadEvent OnAfterLoad;
  TzelShapeEvent OnShapeDuringLoadFromXML;
  // With who saved the file last. Answering false refuses it.
  std::function<bool(TzelObjectsDB& sender, const TzelHostIdentity& savedBy)> OnVersionCheck;
  // An entry could not be read, or not to its end.
  std::function<void(TzelObjectsDB& sender, TzelSaveLoadStep step, const QString& message)>
      OnDocumentLoadError;
  // An object could not be read. Without a shape: one was left out, or a database has failed.
  std::function<void(TzelObjectsDB& sender, TZWDeShapeBase* shape, const QString& message,
                     int errorNumber)>
      OnObjectsDBLoadError;

 protected:
  // Makes an object that lies nowhere yet. Descendants put their own classes in here.
  virtual ShapePtr CreateObject(TzelLayoutObject kind);

 private:
  using TRootAccess = std::function<void(pugi::xml_node root)>;
  using TRootWriter = std::function<void(pugi::xml_node root, xml::TTreePrinter& printer)>;
  enum class TPurpose { File, Copy };

  template <typename Event, typename... Arguments>
  void Fire(const Event& event, Arguments&&... arguments) {
    if (event) event(*this, std::forward<Arguments>(arguments)...);
  }
  void FollowParts();
  void FollowSurface();
  void GiveDefaults(TZWDeLayer& layer) const;
  TZWDeLayer& NeedActiveLayer();
  TZWDeShapeBase* Place(ShapePtr shape, TZWDeLayer& layer);
  void LinkObjects();
  // Query parameters and compound prompts, which refer to the objects.
  void LinkParts();

  void SaveEntries(TLabelEntries& entries, TPurpose purpose);
  std::string SaveEntry(TzelSaveLoadStep step, const TRootWriter& write);
  TLabelEntries NeededEntries() const;
  std::string SaveLayout();
  QStringList DescribeForHistory();

  int LoadEntries(const TLabelEntries& entries);
  // Gives one of the results of loading. What `read` throws is passed on.
  int LoadEntry(TzelSaveLoadStep step, std::string_view text, const TRootAccess& read);
  int TryLoadEntry(TzelSaveLoadStep step, std::string_view text, const TRootAccess& read);
  int LoadHistory(const std::optional<std::string>& text);
  int LoadLayout(const std::optional<std::string>& text);
  void ReadLayout(pugi::xml_node root);

  TDBState FDBState;
  QString FFileName;
  TFormatSettings FFormatSettings;
  TzelCorrections FCorrections;
  bool FVersionIsInLayout = false;  // the history is damaged
  // While a file is loaded: its layout, as the thread that read the file has parsed it.
  pugi::xml_document FParsedLayout;
  bool FIsModified = false;
  bool FIsReadOnly = false;
  bool FFirstSave = true;

  TzelLayoutProperties FLayoutProperties{this};
  TzelUserSettings FUserSettings{this};
  TzelHistory FHistory{this};
  std::unique_ptr<TzelDevices> FDevices;
  std::unique_ptr<TzelDBConnections> FDBConnections;
  std::unique_ptr<TzelCompoundPrompts> FCompoundPrompts;
  std::unique_ptr<TzelDateTimeSyntaxParser> FDateTimeSyntaxParser;
  std::unique_ptr<TzelBCVerifier> FBCVerifier;
  TzelLayersList FLayers{*this};
  TZWDeEditorClient FSurfaceClient;
};

// Holds one batch on all layers, without undo, for as long as it lives.
using TDocumentLock =
    THold<IzelDocument, &IzelDocument::BeginLockAndUpdate, &IzelDocument::EndLockAndUpdate>;

}  // namespace orv
