// Copying shapes to the clipboard, and pasting them as new ones.
#include "base/scope_guard.h"
#include "drawing/containers/shape_tree.h"
#include "drawing/editor/clipboard/clipboard.h"
#include "drawing/editor/clipboard/clipboard_document.h"
#include "drawing/editor/commands/editor_commands.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/xml/tree_printer.h"
#include "drawing/xml/xml_values.h"

namespace orv {

namespace {

constexpr TWait kCopyingShapes{N_("Copying the objects...")};

}  // namespace

TEditorCommands::TEditorCommands(QWidget* parent) : TEditorUndo(parent) {
  connect(&ZelClipboard(), &TzelClipboard::Changed, this, &TEditorCommands::UpdateClipboardData);
  UpdateClipboardData();
}

void TEditorCommands::UpdateClipboardData() {
  FHasClipboardData = ZelClipboard().HasZelFormat();
  FHasClipboardProfileData = ZelClipboard().HasZelProfileFormat();
  Announce(&TZWDeEditorClient::DoClipboardChange, OnClipboardChange);
}

void TEditorCommands::CopyToClipboard(TCopyBehavior behavior) {
  FPasteDisplacementValue = 0;
  if (SelectionCount() == 0) return;
  pugi::xml_document document;
  pugi::xml_node root = BeginClipboardDocument(document);
  if (behavior != TCopyBehavior::Copy)
    root.append_attribute("behavior") = static_cast<int>(behavior);
  xml::TTreePrinter printer(root, xml::ToText(document.first_child()).toStdString());
  QString text;
  AwaitEach(kCopyingShapes, GetSelections(), [&](TZWDeShapeBase* shape) {
    SaveShapeTree(*shape, root.append_child("o"));
    printer.PrintContentOf(root);
    ForShapeTree(*shape, [&](const TZWDeShapeBase& one) {
      if (const QString line = one.GetStdClipboardText(); !line.isEmpty()) text += line + u'\n';
    });
  });
  const TClipboardUpdate update(ZelClipboard());
  ZelClipboard().SetBuffer(TzelClipboard::zelClipboardFormatID,
                           QByteArray::fromStdString(printer.Finish()));
  ZelClipboard().SetAsText(text);
}

void TEditorCommands::CutToClipboard() {
  CopyToClipboard(TCopyBehavior::Cut);
  DeleteSelection();
}

void TEditorCommands::PasteFromClipboard() {
  ++FPasteDisplacementValue;
  TZWDeLayer* const layer = GetActiveLayer();
  if (!layer) return;
  const QStringList formats = ZelClipboard().Formats();
  if (formats.contains(TzelClipboard::zelClipboardFormatID)) {
    PasteShapes(*layer);
  } else if (OnPasteCustomClipboardFormats) {
    PasteCustomFormats(formats);
  }
}

void TEditorCommands::PasteShapes(TZWDeLayer& layer) {
  pugi::xml_document document;
  const pugi::xml_node root = ReadClipboardDocument(
      document, ZelClipboard().GetBuffer(TzelClipboard::zelClipboardFormatID));
  if (!root) return;
  const bool isDisplaced = root.attribute("behavior").as_int() == 0;
  const float shift = static_cast<float>(FPasteDisplacementValue) * CoordsPixelsPerMMConvertValue;

  std::unordered_set<uint32_t> taken;
  for (int i = 0; i < GetLayerCount(); ++i)
    ForShapeTree(*GetLayer(i), [&](const TZWDeShapeBase& one) { taken.insert(one.ID()); });
  RenumberShapes(root, taken);
  const auto load = [&](TZWDeShapeBase& shape, pugi::xml_node node) {
    LoadPasted(shape, node, taken);
  };

  const TEditStep step(*this);
  ClearSelection();
  {
    const TShapeUpdate update(layer);
    const TSkipDefaults skip(layer);
    AwaitEach(kCopyingShapes, root.children("o"), [&](pugi::xml_node node) {
      ShapePtr loaded = LoadShapeTree(node, load);
      if (loaded && isDisplaced) loaded->MoveByWithRef(shift, shift);
      TZWDeShapeBase* const shape = InsertShapeTree(layer, layer.ItemCount(), std::move(loaded));
      if (!shape) return;
      AddSelection(shape);
      AnnouncePasted(*shape);
    });
  }
  if (OnAfterPasteFromClipboard) OnAfterPasteFromClipboard(*this);
}

void TEditorCommands::LoadPasted(TZWDeShapeBase& shape, pugi::xml_node node,
                                 std::unordered_set<uint32_t>& taken) {
  // Shapes refer to each other by identifiers. The copies keep theirs where these are free, as in
  // another document, so that the references stay valid.
  const uint32_t copied = node.attribute("ID").as_uint();
  const bool isFree = copied != 0 && taken.insert(copied).second;
  // Packs load the stored identifier even when they should not, so their own is restored
  // afterwards.
  shape.StoreID();
  const base::ScopeGuard restore([&] {
    if (!isFree) shape.RestoreID();
  });
  shape.OnLoadError = OnShapeLoadError;
  if (OnBeforeLoadingDuringPaste) OnBeforeLoadingDuringPaste(*this, shape);
  shape.LoadFromXML(node, !isFree);
}

void TEditorCommands::AnnouncePasted(TZWDeShapeBase& shape) {
  if (!OnAfterLoadingDuringPaste) return;
  for (const ShapePtr& member : MembersOf(shape)) AnnouncePasted(*member);
  OnAfterLoadingDuringPaste(*this, shape);
}

void TEditorCommands::PasteCustomFormats(const QStringList& formats) {
  const TEditStep step(*this);
  ClearSelection();
  for (const QString& format : formats) {
    bool next = false;
    OnPasteCustomClipboardFormats(*this, format, next);
    if (!next) return;
  }
}

}  // namespace orv
