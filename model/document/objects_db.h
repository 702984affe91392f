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

// The results of Load and DoLoad.
inline constexpr int kLoaded = 0;
inline constexpr int kLoadRefused = -1;  // by OnVersionCheck, or because of an invalid history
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
  // While the state contains odbInPrinting, objects that are linked to an empty prompt show
  // nothing. Otherwise they show its display text.
  void SetDBState(TDBState value);
  bool IsModified() const { return FIsModified; }
  void SetIsModified(bool value) override { FIsModified = value; }
  bool IsReadOnly() const { return FIsReadOnly; }
  // Returns whether the label can change from copy to copy without a prompt, because of counters,
  // formulas, dates or database records.
  bool GetDocumentIsVariable();

  // Parts

  TzelLayoutProperties& LayoutProperties() override { return FLayoutProperties; }
  TzelUserSettings& UserSettings() override { return FUserSettings; }
  TWidgetList& WidgetList() override { return FLayers.Objects().Widgets(); }
  TzelHistory& History() { return FHistory; }
  // The program that writes the document. It sets this once, and every stored entry carries it.
  TzelHostIdentity& Host() { return FHistory.Host; }
  TzelDevices& Devices() { return *FDevices; }
  bool GetHaveVerifier() const { return FBCVerifier != nullptr; }
  TzelBCVerifier& GetBCVerifier() override;
  void RemoveBCVerifier();
  TzelCompoundPrompts& GetCompoundPrompts() override { return *FCompoundPrompts; }

  // Databases. Loading a document connects only those with a linked query parameter; Connect
  // connects the others.
  TzelDBConnections& GetDBConnections() { return *FDBConnections; }
  TzelDBConnection& CreateDBConnectionObject();
  bool GetHasDBConnection() const;
  // Returns whether this program reads the records. This is determined by the first connection.
  bool GetHasOleDBConnections() const;
  // Returns whether the printer reads the records. This is determined by the first connection.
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
  // Returns the index of the new layer.
  virtual int CreateNewLayer() { return FLayers.NewLayer(); }
  void DeleteLayer(const TZWDeLayer* layer) { FLayers.Delete(IndexOfLayer(layer)); }
  void EmptyLayout();
  // The label's rectangle in its present orientation, in internal units.
  TRectF GetBounds() const;
  // Gives every layer the label's width and height, without regard to its orientation.
  void UpdateLayersSize();

  // Objects

  // Puts a new object on the active layer, and throws EzelException without one. For zelLayer, adds
  // a new layer. Returns null for other kinds that are not shapes, and for zelBarCode, which needs
  // AddBarCodeObject.
  TZWDeShapeBase* AddObject(TzelLayoutObject kind);
  // Puts a new barcode of this class on the active layer, and throws EzelException without one.
  TZWDeShapeBase* AddBarCodeObject(const TZWDeShapeClass* barcodeClass);
  // Returns the document's variable of this kind, and creates it only when there is none.
  TzelCustomVariable* AddVariable(const TzelVariableItemClass* kind);
  int GetObjectDBCount() const { return FLayers.GetObjectsCount(); }
  TZWDeShapeBase* ShapeByName(const QString& name) const override;
  TZWDeShapeBase* ShapeByID(uint32_t id) const override;
  // Returns false when no object has the name. With `updatePrevValue`, the text also becomes the
  // last value of a prompt.
  bool SetShapeTextByName(const QString& name, const QString& text, bool updatePrevValue);
  // Whether an object that can be edited touches the rectangle or, with `fullSatisfy`, covers it.
  bool ShapeIn(const TRectF& r, bool fullSatisfy) const;
  void RotateAllObjects(double angle, TPointF center, TPointF translation);
  void PushToTheDeleteWaitingList(TZWDeShapeBase& shape) override;
  void RemoveFromDeleteWaitingList(TZWDeShapeBase& shape) override;

  // Whether no object except `shape` has this name. An empty name is never unique.
  bool IsNameUnique(const QString& name, const TZWDeShapeBase* shape) const override;
  bool IsQuillanNameUnique(const QString& name, const TZWDeShapeBase* shape) const override;
  void SetObjectName(TZWDeShapeBase& shape);
  void SetQuillanName(TZWDeShapeBase& shape);

  // Begins a batch on every layer and on the surface.
  void BeginUpdate() { FLayers.BeginUpdate(); }
  void EndUpdate() { FLayers.EndUpdate(); }
  void BeginNotifyLock() { FLayers.BeginNotifyLock(); }
  void EndNotifyLock() { FLayers.EndNotifyLock(); }
  void BeginLockAndUpdate() override;
  void EndLockAndUpdate() override;

  // Data

  // Makes all data links search their sources again, and all widgets calculate their values.
  void CheckForDependencies();
  void UpdateVariables();
  // Called once, before the first label of a print. With the record number -1, the current record
  // stays. Records no undo steps.
  void PrepareForPrinting(int recNo);
  // Called before each further label. With the record number -1, moves to the next record. Records
  // no undo steps.
  void ComputeNextValue(int recNo, int increment, int targetQty, int remainingQty);
  // Called once, after the last label.
  void AfterPrinting();

  // The file

  const QString& FileName() const override { return FFileName; }
  void SetFileName(const QString& value);
  static QString DoFormatStandaloneName(const QString& fileName);
  // Adds ".zel" to a file name without an extension. Makes a backup copy at most once in the
  // document's life. Throws EzelException when the file cannot be written.
  void Save(bool doBackupFile);
  // Returns kLoaded or another result of loading. Throws EzelException when the file cannot be
  // read.
  int Load();
  // Writes only the layout entry, the layers with their objects, to an XML file.
  void SaveToXML(const QString& fileName);
  // Fills only the entries that have a value, which may be an empty text.
  void DoSave(TLabelEntries& entries);
  // Reads the entries that have a value. Returns kLoaded or another result of loading.
  int DoLoad(const TLabelEntries& entries);
  // Makes this document a copy of `source`, without its layers if `emptyLayout` is set. The history
  // is not copied.
  void Assign(TzelObjectsDB& source, bool emptyLayout);
  // The corrections that the last loaded file needed, because an old version wrote it.
  const TzelCorrections& Corrections() const { return FCorrections; }

  bool SavePreviewImage = true;
  // For use by the designer only.
  QString DesignSurfaceClassName;
  int64_t Tag = 0;

  // Events of objects are called only while the document has a surface.
  using TzelShapeEvent = std::function<void(TzelObjectsDB& sender, TZWDeShapeBase& shape)>;
  using TNotifyEvent = std::function<void(TzelObjectsDB& sender)>;
  TzelShapeEvent OnShapeCreate;
  TzelShapeEvent OnShapeChange;  // `shape` is the layer
  TzelShapeEvent OnShapeDestroy;
  TzelShapeEvent OnNewLayer;
  TNotifyEvent OnActiveLayerChange;
  TNotifyEvent OnDeviceIdxChange;

  // Called for each XML entry of the file.
  using TzelSaveLoadEvent =
      std::function<void(TzelObjectsDB& sender, pugi::xml_node root, TzelSaveLoadStep step)>;
  TzelSaveLoadEvent OnBeforeSave;  // the XML tree is complete, but not written yet
  TzelSaveLoadEvent OnAfterSave;   // the XML tree was written
  TzelSaveLoadEvent OnBeforeLoad;  // the XML was parsed, but not yet read by the document
  TzelSaveLoadEvent OnAfterLoad;   // the document has read the XML
  TzelShapeEvent OnShapeDuringLoadFromXML;
  // Receives the program that has last saved the file. If it returns false, the file is not loaded.
  std::function<bool(TzelObjectsDB& sender, const TzelHostIdentity& savedBy)> OnVersionCheck;
  // Called when an entry could not be read, or only in part.
  std::function<void(TzelObjectsDB& sender, TzelSaveLoadStep step, const QString& message)>
      OnDocumentLoadError;
  // Called when an object could not be read completely. `shape` is null when an object was left out
  // or a database connection failed.
  std::function<void(TzelObjectsDB& sender, TZWDeShapeBase* shape, const QString& message,
                     int errorNumber)>
      OnObjectsDBLoadError;

 protected:
  // Creates an object that is on no layer yet. Derived classes override it to create classes of
  // their own.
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
  // Links the query parameters and the compound prompts, which refer to objects.
  void LinkParts();

  void SaveEntries(TLabelEntries& entries, TPurpose purpose);
  std::string SaveEntry(TzelSaveLoadStep step, const TRootWriter& write);
  TLabelEntries NeededEntries() const;
  std::string SaveLayout();
  QStringList DescribeForHistory();

  int LoadEntries(const TLabelEntries& entries);
  // Returns a result of loading. Exceptions of `read` are passed on.
  int LoadEntry(TzelSaveLoadStep step, std::string_view text, const TRootAccess& read);
  // Like LoadEntry, but reports an exception of `read` and returns kLayoutReadInPart.
  int TryLoadEntry(TzelSaveLoadStep step, std::string_view text, const TRootAccess& read);
  int LoadHistory(const std::optional<std::string>& text);
  int LoadLayout(const std::optional<std::string>& text);
  void ReadLayout(pugi::xml_node root);

  TDBState FDBState;
  QString FFileName;
  TFormatSettings FFormatSettings;
  TzelCorrections FCorrections;
  bool FVersionIsInLayout = false;  // because the history is damaged
  // The layout entry, parsed by a worker thread. Only used while a file is being loaded.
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

// A guard that holds a batch on all layers, in which nothing is recorded for undo.
using TDocumentLock =
    THold<IzelDocument, &IzelDocument::BeginLockAndUpdate, &IzelDocument::EndLockAndUpdate>;

}  // namespace orv
