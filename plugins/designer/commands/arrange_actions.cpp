// Commands that change the order, grouping, alignment and rotation of objects.
#include "common/text/translate.h"
#include "plugins/designer/commands/actions.h"
#include "plugins/designer/frame/arrange.h"

namespace orv {

void TDesignerActions::AddOrderActions() {
  const auto restack = [this](void (TEditorCommands::*move)()) { return OnEditor(move); };
  const TRules selected{&S::AnySelected};
  const TRules inMenu{.Visible = &S::AnySelected};
  Add({{"actArrangeBringToFront", N_("Bring to front"),
        N_("Bring the selected object in front of all other objects so that no part of it is "
           "hidden behind another object."),
        "object-order-front", "", restack(&TEditorCommands::BringToFront), selected},
       {"actArrangeBringForward", N_("Bring forward"),
        N_("Bring the selected object forward so that it is hidden by fewer objects that are in "
           "front of it."),
        "object-order-raise", "", restack(&TEditorCommands::BringForward), selected},
       {"actArrangeSendToBack", N_("Send to back"),
        N_("Send the selected object behind all other objects."), "object-order-back", "",
        restack(&TEditorCommands::SendToBack), selected},
       {"actArrangeSendBackward", N_("Send backward"),
        N_("Send the selected object backward so that it is hidden by the objects that are in "
           "front of it."),
        "object-order-lower", "", restack(&TEditorCommands::SendBackward), selected},
       {"actEditNewLayer",
        N_("New layer"),
        "",
        "layer-new",
        "",
        OnFrame(&TframeDesigner::EditNewLayer),
        {&S::HasFrame}},
       {"actArrangeLockSelection", N_("Lock"),
        N_("Protect the selected objects from changes. The layers window unlocks them again."),
        "object-locked", "", OnEditor(&TZWDeEditor::LockSelection), selected},
       {"actArrange", N_("Arrange"), "", "object-order-front", "", {}, selected},
       {"actPopupArrangeFront", N_("Bring to front"), "", "object-order-front", "", {}, inMenu},
       {"actPopupArrangeBack", N_("Send to back"), "", "object-order-back", "", {}, inMenu}});
  AddTwins({{"actPopupArrangeBringToFront", "actArrangeBringToFront"},
            {"actPopupArrangeBringForward", "actArrangeBringForward"},
            {"actPopupArrangeSendToBack", "actArrangeSendToBack"},
            {"actPopupArrangeSendBackward", "actArrangeSendBackward"}},
           inMenu);
}

void TDesignerActions::AddGroupActions() {
  const auto canJoinOrPart = [](const S& s) {
    return s.SeveralSelected() || s.HasGroup || s.HasPack;
  };
  Add({{"actArrangeGroup",
        N_("Group"),
        N_("Group objects together so that they can be treated like a single object."),
        "object-group",
        "",
        OnEditor(ArrangeGroup),
        {&S::SeveralSelected}},
       {"actArrangeUngroup",
        N_("Ungroup"),
        N_("Break a set of grouped objects back into individual objects."),
        "object-ungroup",
        "",
        OnEditor(&TZWDeEditor::UngroupSelection),
        {&S::HasGroup}},
       {"actArrangePack",
        N_("Pack"),
        N_("Pack objects together so that they can be treated like a single object. The packed "
           "object will be sent as a single object to the device."),
        "label-pack",
        "",
        OnEditor(ArrangePack),
        {&S::SeveralSelected}},
       {"actArrangeUnpack",
        N_("Unpack"),
        N_("Break a set of packed objects back into individual objects."),
        "label-unpack",
        "",
        OnEditor(&TZWDeEditor::UnpackSelection),
        {&S::HasPack}},
       {"actPopupArrangeG",
        N_("Group"),
        "",
        "object-group",
        "",
        {},
        {.Enabled = canJoinOrPart, .Visible = &S::AnySelected}}});
}

void TDesignerActions::AddAlignActions() {
  const auto onLabel = [this](void (*center)(TZWDeEditor&, const TzelLayoutProperties&)) {
    return OnFrame(
        [center](TframeDesigner& f) { center(f.Editor(), f.Model().LayoutProperties()); });
  };
  const TRules selected{&S::AnySelected};
  const TRules several{&S::SeveralSelected};
  Add({{"actAlignAllLeft", N_("Align objects left"),
        N_("Align the edges of multiple selected objects to the left."), "align-horizontal-left",
        "", OnEditor(AlignAllLeft), several},
       {"actAlignAllCenter", N_("Align objects center"), "", "align-horizontal-center", "",
        OnEditor(AlignAllCenter), several},
       {"actAlignAllRight", N_("Align objects right"),
        N_("Align the edges of multiple selected objects to the right."), "align-horizontal-right",
        "", OnEditor(AlignAllRight), several},
       {"actAlignAllTop", N_("Align objects up"),
        N_("Align the edges of multiple selected objects to the top."), "align-vertical-top", "",
        OnEditor(AlignAllTop), several},
       {"actAlignAllVertCenter", N_("Align objects middle"), "", "align-vertical-center", "",
        OnEditor(AlignAllMiddle), several},
       {"actAlignAllBottom", N_("Align objects down"),
        N_("Align the edges of multiple selected objects at the bottom."), "align-vertical-bottom",
        "", OnEditor(AlignAllBottom), several},
       {"actCenterHorizontally", N_("Center horizontally"),
        N_("Center horizontally over the label."), "label-center-horizontally", "",
        onLabel(AlignHorizontallyOverWidth), selected},
       {"actCenterVertically", N_("Center vertically"), N_("Center vertically over the label."),
        "label-center-vertically", "", onLabel(AlignVerticallyOverHeight), selected},
       {"actRotateLeft", N_("Rotate left"), N_("Rotate the selected objects 90deg to the left."),
        "object-rotate-left", "", OnEditor(RotateLeft), selected},
       {"actRotateRight", N_("Rotate right"), N_("Rotate the selected objects 90deg to the right."),
        "object-rotate-right", "", OnEditor(RotateRight), selected},
       {"actPopupAdjustFrame",
        N_("Adjust frame to picture"),
        "",
        "transform-crop",
        "",
        OnEditor(ResizeFrame),
        {.Visible = &S::HasPicture}},
       {"actAlign", N_("Align"), "", "align-horizontal-left", "", {}, selected},
       {"actPopupRotateG",
        N_("Rotate"),
        "",
        "object-rotate-right",
        "",
        {},
        {.Visible = &S::AnySelected}}});
}

}  // namespace orv
