@echo off
rem test                     every test
rem test Engine.Tests        one project
rem test Quarn.Tests Json    its tests whose full name contains "Json"
setlocal
if "%~1"=="" (
    dotnet test "%~dp0Spirefold.slnx" --nologo
) else if "%~2"=="" (
    dotnet test "%~dp0tests\%~1" --nologo
) else (
    dotnet test "%~dp0tests\%~1" --nologo --filter "FullyQualifiedName~%~2"
)
