// Commands for zoom, grid, tool windows, and the settings of page and view.
#include <QDockWidget>

#include "packages/framework/translation/texts.h"
#include "plugins/designer/character_map/character_map.h"
#include "plugins/designer/commands/actions.h"
#include "plugins/designer/settings/page_setup_dialog.h"
#include "plugins/designer/settings/view_settings_dialog.h"
#include "plugins/designer/window/tool_windows.h"

namespace orv {
namespace {

constexpr int kZooms[] = {25, 50, 100, 150, 200, 250, 300, 350, 400, 800, 1600, 3200};
static_assert(std::size(kZooms) == std::size(kZoomActions));

}  // namespace

void TDesignerActions::AddZoomActions() {
  const TRules onLabel{&S::HasFrame};
  Add({{"actViewZoomIn", N_("Zoom in"), "", "label-zoom-in", "Ctrl++",
        OnFrame([](TframeDesigner& f) { f.ZoomBy(1); }), onLabel},
       {"actViewZoomOut", N_("Zoom out"), "", "label-zoom-out", "Ctrl+-",
        OnFrame([](TframeDesigner& f) { f.ZoomBy(-1); }), onLabel},
       {"actZoom100", N_("Zoom 100%"), N_("Zoom your label to 100%"), "label-zoom-original", "",
        OnFrame([](TframeDesigner& f) { f.SetZoom(100); }), onLabel},
       {"actWholePage", N_("Whole page"),
        N_("Zoom the label so you can see it entirely in the window"), "label-zoom-page", "",
        OnFrame([](TframeDesigner& f) { f.SetZoom(f.ZoomMax()); }), onLabel},
       {"actPageWidth", N_("PageWidth"),
        N_("Zoom the label so that its width matches the width of the window"), "label-zoom-width",
        "", OnFrame([](TframeDesigner& f) { f.SetZoom(f.ZoomMax(true)); }), onLabel},
       {"actAutomaticResize",
        N_("Automatic resize"),
        N_("Activate automatic resizing"),
        "label-zoom-automatic",
        "",
        // If the user has zoomed in the meantime, the first click only shows the whole label again.
        Switching([](TframeDesigner& f, bool on) {
          f.SetAutoResize(on || f.Editor().Zoom() != f.ZoomMax());
        }),
        {&S::HasFrame, [](const S& s) { return s.Frame->AutoResize(); }}}});
  for (size_t i = 0; i < std::size(kZooms); ++i) {
    const int zoom = kZooms[i];
    Add({{kZoomActions[i], "", "", "", "", OnFrame([zoom](TframeDesigner& f) { f.SetZoom(zoom); }),
          onLabel}});
    QAction* const action = (*this)[kZoomActions[i]];
    KeepTranslated(*action, "text",
                   [=] { action->setText(QString::asprintf(gettext("Zoom %d%%"), zoom)); });
  }
}

void TDesignerActions::AddGridActions() {
  using enum TZWDeGridType;
  const auto grid = [this](const char* name, const char* caption, const char* hint,
                           const char* icon, TZWDeGridType type) {
    const auto set = [type](TframeDesigner& f, bool on) {
      f.Model().UserSettings().SetGridType(on ? type : zwgtNone);
    };
    const auto isSet = [type](const S& s) { return s.Editor->Grid().GridType() == type; };
    return TRow{name, caption, hint, icon, "", Switching(set), {&S::HasFrame, isSet}};
  };
  const auto snaps = [](const S& s) { return s.Editor->Has(TZWDeEditOption::zwdoSnapToGrid); };
  const auto guides = [](const S& s) {
    return s.Editor->Has(TZWDeEditOption::zwdoShowCursorGuide);
  };
  const auto showOptions = OnFrame([this](TframeDesigner& f) { ShowViewOptions(f); });
  Add({grid("actGridTypeDot", N_("Dot grid"), N_("Displays dots as grid type"), "label-grid-dots",
            zwgtDot),
       grid("actGridTypeLine", N_("Line grid"), N_("Displays lines as grid type"),
            "label-grid-lines", zwgtLine),
       {"actSnapToGrid",
        N_("SnapToGrid"),
        "",
        "label-snap",
        "F9",
        Switching([](TframeDesigner& f, bool on) { f.Model().UserSettings().SetSnapToGrid(on); }),
        {&S::HasFrame, snaps}},
       {"actCursorGuide",
        N_("CursorGuide"),
        "",
        "label-cursor-guide",
        "F7",
        Switching([](TframeDesigner& f, bool on) { f.Model().UserSettings().SetCursorGuide(on); }),
        {&S::HasFrame, guides}},
       {"actGridOptions", N_("Options"), "", "arrow-right", "", showOptions, {&S::HasFrame}},
       {"actShowOptions",
        N_("Display options"),
        N_("Grid, rulers, background and default styles."),
        "label-view-options",
        "F11",
        showOptions,
        {&S::HasFrame}},
       {"actPageSetup",
        N_("Page setup"),
        N_("Let you define the label size, page size and margins."),
        "label-page-setup",
        "F12",
        OnFrame([](TframeDesigner& f) {
          TfrmPageSetupDlg::ShowPageSetupDlg(&f, f.Model().LayoutProperties());
        }),
        {&S::HasFrame}}});
  AddTwins({{"actPopupSnapToGrid", "actSnapToGrid"}},
           {.Checked = snaps, .Visible = &S::NothingSelected});
  AddTwins({{"actPopupShowOptions", "actShowOptions"}, {"actPopupPageSetup", "actPageSetup"}},
           {.Visible = &S::NothingSelected});
}

void TDesignerActions::ShowViewOptions(TframeDesigner& frame) {
  const std::array toolWindows{(*this)["actInspectorForm"], (*this)["actLayersForm"],
                               (*this)["actLayoutInspector"], (*this)["actPromptList"]};
  TfrmGridOptions::ShowGridOptions(&frame, frame.Model().UserSettings(),
                                   frame.Model().LayoutProperties(), toolWindows);
}

void TDesignerActions::AddWindowActions() {
  TToolWindows& windows = FWindow.ToolWindows();
  const auto toggle = [](const char* name, const char* caption, const char* hint, const char* icon,
                         QDockWidget& window) {
    const auto show = [&window](bool on) {
      window.setVisible(on);
      window.raise();
    };
    const auto isShown = [&window](const S&) { return !window.isHidden(); };
    return TRow{name, caption, hint, icon, "", show, {&S::HasFrame, isShown}};
  };
  Add({toggle("actLayersForm", N_("Layers"), N_("Show the layers with their objects."),
              "dialog-layers", windows.Layers()),
       toggle("actInspectorForm", N_("Inspector"),
              N_("Show the properties of the selected object."), "view-list-details",
              windows.Inspector()),
       toggle("actLayoutInspector", N_("Layout inspector"), N_("Show the properties of the label."),
              "document-properties", windows.LayoutInspector()),
       toggle("actPromptList", N_("Prompt list"), N_("Try out values for the label's prompts."),
              "label-prompt", windows.PromptList()),
       {"actCharMapForm", N_("Character map"),
        N_("Display the character map to insert special characters"), "label-characters", "",
        [this](bool) {
          TfrmCharMap::SetCharMapVisible(&FWindow, !TfrmCharMap::CharMapVisible());
        }}});
}

}  // namespace orv
