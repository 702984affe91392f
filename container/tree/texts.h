// What trees over datasets say. In the form that QString::asprintf takes.
#pragma once

namespace orv {

inline constexpr char sDuplicateListID[] = "Duplicate list Key %s";
inline constexpr char sCanNotFindParent[] = "Can not find parent (%s=%s). Wrong database.";
inline constexpr char sDatasetIsNotCustomClientDataSet[] =
    "DataSource Dataset is not TCustomClientDataSet";
inline constexpr char sDatasetIsNotCustomADODataSet[] =
    "DataSource Dataset is not TCustomADODataSet";
inline constexpr char sMoveNodeQuestion[] = "Move node %s into node %s?";
inline constexpr char sCanNotDeleteNode[] = "Selected node %s has children. Can not delete.";
inline constexpr char sDeleteSelectedNode[] = "Delete selected node?";
inline constexpr char sSearchEnded[] = "End of tree reached.";
inline constexpr char sSearchEndedNotFound[] = "Search string %s not found.";
inline constexpr char sFind[] = "Find";
inline constexpr char sFindNext[] = "Find next";
inline constexpr char sSearchIsCanceled[] = "Search is canceled.";
inline constexpr char sDatasetIsNotClientDataSet[] = "DataSource Dataset is not TClientDataSet";
inline constexpr char sDatasetIsNotTable[] = "DataSource Dataset is not TTable";
inline constexpr char sDefaultKey[] = "1";

}  // namespace orv
