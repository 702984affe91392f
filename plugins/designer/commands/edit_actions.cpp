// Commands for the clipboard, undo, the objects' dialogs and the database records.
#include <QApplication>

#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/boxes/picture.h"
#include "model/objects/text/text.h"
#include "packages/framework/interfaces/host_interface.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/interfaces/services.h"
#include "packages/framework/interfaces/wizard_interfaces.h"
#include "plugins/designer/commands/actions.h"
#include "plugins/designer/frame/clipboard.h"
#include "plugins/designer/frame/formatting.h"
#include "plugins/designer/frame/object_dialogs.h"
#include "plugins/designer/window/tool_windows.h"

namespace orv {
namespace {

bool CanPaste(const TDesignerState& s) {
  return s.Editor && s.Editor->HasClipboardData();
}

bool CanUndo(const TDesignerState& s) {
  return s.Editor && s.Editor->CanUndo();
}

bool CanRedo(const TDesignerState& s) {
  return s.Editor && s.Editor->CanRedo();
}

bool IsLinked(const TDesignerState& s) {
  return s.FirstIs<TDrawnObject>() && s.First->GetDataBehavior() != TzelDataBehavior::zeldbNone;
}

bool CanHaveSource(const TDesignerState& s) {
  return s.Count == 1 &&
         (s.FirstIs<TzelText>() || s.FirstIs<TzelBarcode>() || s.FirstIs<TzelPicture>());
}

IZelWizardPlugin* DataSourceWizard() {
  auto* const services = Service<IZelDataSourceWizardServices>();
  return services ? qobject_cast<IZelWizardPlugin*>(services->GetDataSourceWizard()) : nullptr;
}

}  // namespace

void TDesignerActions::AddClipboardActions() {
  // Outside the editor and the list of layers, these shortcuts refer to the text that the user is
  // typing.
  const auto actsOnObjects = [this](const S& s) {
    // While another program is active, focusWidget() is null, but the window still remembers its
    // focus.
    const QWidget* const focus =
        QApplication::focusWidget() ? QApplication::focusWidget() : FWindow.window()->focusWidget();
    return s.AnySelected() && (focus == s.Editor || FWindow.ToolWindows().IsLayerList(focus));
  };
  const auto never = [](const S&) { return false; };
  Add({{"actEditCut",
        N_("Cut"),
        N_("Cut the selection and put it on the clipboard"),
        "edit-cut",
        "Ctrl+X",
        OnEditor(&TZWDeEditor::CutToClipboard),
        {actsOnObjects}},
       {"actEditCopy",
        N_("Copy"),
        N_("Put a copy of the selection on the clipboard"),
        "edit-copy",
        "Ctrl+C",
        OnEditor([](TZWDeEditor& e) { e.CopyToClipboard(); }),
        {actsOnObjects}},
       {"actEditPaste",
        N_("Paste"),
        N_("Paste the content of the clipboard"),
        "edit-paste",
        "Ctrl+V",
        OnEditor(EditPaste),
        {CanPaste}},
       {"actEditDelete",
        N_("Delete"),
        "",
        "edit-delete",
        "Del",
        OnEditor(&TZWDeEditor::DeleteSelection),
        {actsOnObjects}},
       {"actProfileCopy",
        N_("Copy profile"),
        "",
        "edit-copy",
        "",
        OnEditor(CopyProfile),
        {.Visible = never}},
       {"actProfilePaste",
        N_("Paste profile"),
        "",
        "edit-paste",
        "",
        OnEditor(PasteProfile),
        {.Visible = never}}});
  AddTwins({{"actPopupEditCut", "actEditCut"},
            {"actPopupEditCopy", "actEditCopy"},
            {"actPopupEditDelete", "actEditDelete"}},
           {.Visible = &S::AnySelected});
  AddTwins({{"actPopupEditPaste", "actEditPaste"}}, {.Visible = CanPaste});
}

void TDesignerActions::AddHistoryActions() {
  Add({{"actEditUndo",
        N_("Undo"),
        N_("Undo the last action"),
        "edit-undo",
        "Ctrl+Z",
        OnEditor(&TZWDeEditor::Undo),
        {CanUndo}},
       {"actEditRedo",
        N_("Redo"),
        N_("Redo last action"),
        "edit-redo",
        "Ctrl+Shift+Z; Ctrl+Y",
        OnEditor(&TZWDeEditor::Redo),
        {CanRedo}},
       {"actFileClose",
        N_("Close"),
        N_("Close the label"),
        "document-close",
        "Ctrl+W",
        OnFrame([this](TframeDesigner& f) { FWindow.CloseDocument(f.Document()); }),
        {&S::HasFrame}}});
  AddTwins({{"actPopupEditUndo", "actEditUndo"}}, {.Visible = CanUndo});
  AddTwins({{"actPopupEditRedo", "actEditRedo"}}, {.Visible = CanRedo});
}

void TDesignerActions::AddPropertyActions() {
  using enum TSDPageSelect;
  const auto atPage = [this](TSDPageSelect page) {
    return OnFrame([page](TframeDesigner& f) {
      if (TZWDeShapeBase* const first = f.Editor().GetSelection(0))
        EditAtPage(f.Editor(), f.Model(), *first, page, true);
    });
  };
  const auto showProperties = [](TframeDesigner& f) {
    TZWDeShapeBase* const first = f.Editor().GetSelection(0);
    if (const auto page = first ? PageOf(*first) : std::nullopt)
      EditAtPage(f.Editor(), f.Model(), *first, *page);
  };
  Add({{"actShapeProperties",
        N_("Properties"),
        N_("Show all settings of the selected object."),
        "document-properties",
        "",
        OnFrame(showProperties),
        {&S::AnySelected}},
       {"actFontOptions",
        N_("Font"),
        N_("Show all settings of the selected text."),
        "arrow-right",
        "",
        atPage(sdpsText),
        {&S::SelectionContainsText}},
       {"actPenOptions",
        N_("Fill && outline"),
        N_("Show all settings of the selected object."),
        "arrow-right",
        "",
        atPage(sdpsBrushPen),
        {&S::FirstIs<TDrawnObject>}},
       {"actPopupFont",
        N_("Font"),
        "",
        "label-text",
        "",
        atPage(sdpsText),
        {.Visible = &S::FirstIs<TzelText>}},
       {"actPopupBarcode",
        N_("Barcode"),
        "",
        "label-barcode",
        "",
        atPage(sdpsBarcode),
        {.Visible = &S::FirstIs<TzelBarcode>}},
       {"actPopupDatasource",
        N_("Datasource"),
        "",
        "insert-link",
        "",
        atPage(sdpsVariable),
        {.Visible = CanHaveSource}},
       {"actRemoveLink",
        N_("Remove link"),
        N_("Part the selected objects from their data sources."),
        "remove-link",
        "",
        OnEditor(RemoveLinks),
        {IsLinked}}});
  AddTwins({{"actPopupShapeProperties", "actShapeProperties"}}, {.Visible = &S::AnySelected});
  AddTwins({{"actPopupRemoveLink", "actRemoveLink"}},
           {.Enabled = IsLinked, .Visible = CanHaveSource});
}

void TDesignerActions::AddDatabaseActions() {
  const auto startWizard = OnFrame([](TframeDesigner&) { DataSourceWizard()->StartWizard(); });
  const auto hasWizard = [](const S& s) { return s.Frame && DataSourceWizard(); };
  const auto canGoBack = [](const S& s) { return s.Frame && s.Frame->Records().CanGoBack(); };
  const auto canGoOn = [](const S& s) { return s.Frame && s.Frame->Records().CanGoOn(); };
  // Takes the focus from the field with the record number, because the field only shows the new
  // number without the focus.
  const auto go = [this](void (TRecordNavigator::*move)()) {
    return OnFrame([move](TframeDesigner& f) {
      (f.Records().*move)();
      f.setFocus();
    });
  };
  Add({{"actDataConnections",
        N_("DB Connections"),
        N_("Connect the label to a database or a table."),
        "server-database",
        "",
        startWizard,
        {hasWizard}},
       {"actDatasources",
        N_("Datasources"),
        N_("Choose the records that the label shows."),
        "view-filter",
        "",
        startWizard,
        {hasWizard}},
       {"actShowDBGrid",
        N_("Query result"),
        N_("Display the result of the query."),
        "table",
        "",
        OnFrame([this](TframeDesigner& f) {
          FWindow.ZelHostApp().ShowDBPrintDialogResults(f.Document());
        }),
        {[](const S& s) { return s.Frame && s.Frame->Records().GetDataset(); }}},
       {"actFirst",
        N_("First record"),
        "",
        "go-first",
        "",
        go(&TRecordNavigator::DSGotoFirst),
        {canGoBack}},
       {"actPrevious",
        N_("Previous record"),
        "",
        "go-previous",
        "",
        go(&TRecordNavigator::DSGotoPrevious),
        {canGoBack}},
       {"actNext",
        N_("Next record"),
        "",
        "go-next",
        "",
        go(&TRecordNavigator::DSGotoNext),
        {canGoOn}},
       {"actLast",
        N_("Last record"),
        "",
        "go-last",
        "",
        go(&TRecordNavigator::DSGotoLast),
        {canGoOn}}});
}

}  // namespace orv
