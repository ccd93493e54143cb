return include("reportPage") { class = "ReportPanel" }
